import { getBridge } from './constants/addresses';
import { WidgetsManagerService } from './services/widgets-manager.service';
import { WidgetsTrackService } from './services/widgets-track.service';

const manager = new WidgetsManagerService(new WidgetsTrackService());

/** All that the page around can ask for. */
const widgetGlobalApi = {
  show: manager.showWidget.bind(manager),
  close: manager.closeWidget.bind(manager),
  closeAll: manager.closeAllWidgets.bind(manager),
  preview: manager.previewWidget.bind(manager),
  manualPreview: manager.manualPreviewWidget.bind(manager),
  getPreviewImage: manager.getWidgetPreviewImage.bind(manager),
  embed: manager.embedWidget.bind(manager),
};
export type WidgetGlobalApi = typeof widgetGlobalApi;

getBridge().widget = widgetGlobalApi;
