import type { ArbitraryTextVariable } from '../enums/arbitrary-text-variable';
import type { Border, TextStyle, WidgetElementProps } from './element-props';

export type TextVariable =
  | { type: typeof ArbitraryTextVariable.OTHER; label: string; variables: { value: string }[] }
  | {
      type: typeof ArbitraryTextVariable.INTEGER;
      label: string;
      /** One number each, or the two bounds of a range. */
      variables: { value: number[] }[];
    }
  | {
      type: typeof ArbitraryTextVariable.PRODUCT;
      /** Two words: the first stands for the name in the text, the second for the price. */
      label: string;
      variables: {
        value: { productName: string; price: string; priceFrom?: number; priceTo?: number };
      }[];
    };

export interface ArbitraryTextProps extends WidgetElementProps, TextStyle {
  elementType: 'arbitraryText';
  /** {{N}} stands for the value of element N. */
  textContent: string;
  /** The text with all that stands in it for a value. */
  defaultValue: string;
  textAlign: string;
  textColor: string;
  backgroundColor: string;
  whiteSpace: string;
  lineHeight: number;
  rotation: number;
  variables: TextVariable[];
}

export interface LinkProps extends WidgetElementProps, TextStyle {
  elementType: 'link';
  link: {
    value: string;
    label: string;
    targetBlank: boolean;
    color: { link: string; active: string; visited: string };
  };
  textAlign: string;
  backgroundColor: string;
}

export interface LogoProps extends WidgetElementProps {
  elementType: 'logo';
  logo: { url: string; enabled: boolean };
}

export interface RectangleProps extends WidgetElementProps {
  elementType: 'rectangle';
  imageUrl: string;
  backgroundColor: string;
  backgroundSize: string;
  backgroundPosition: { horizontal: string; vertical: string };
  border: Border;
  rotation: number;
  /** A picture whose shape is cut out of the rectangle. */
  maskUrl: string;
  /** In percent. */
  opacity: number;
  filterBlurSize: number;
  /** Blurs what lies behind the rectangle. */
  filterLensSize: number;
}

export interface ProgressbarProps extends WidgetElementProps, TextStyle {
  elementType: 'progressbar';
  progressbar: { percent: number; backgroundColor: string; lineColor: string };
  border: Border;
  textColor: string;
}

export interface HtmlInputProps extends WidgetElementProps {
  elementType: 'html-input';
  defaultHtml: string;
}

export interface SocialsProps extends WidgetElementProps {
  elementType: 'socials';
  elementSubtype: 'youtubePost' | 'vimeoPost' | 'facebookPost';
  postHtml: string;
}

export interface VideoProps extends WidgetElementProps {
  elementType: 'video';
  video: {
    /** As somebody has copied it from the video's page. */
    link: string;
    autoplay: boolean;
    playerDisabled: boolean;
    repeat: boolean;
  };
}
