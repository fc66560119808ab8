import { getAddress } from '../../constants/addresses';
import type { VideoProps } from '../../records/display-props';

/** What a link begins with when somebody has copied it, before the video's id. */
const youtubeStarts = ['youtube.com/watch?v=', 'youtube.com/embed/', 'youtu.be/'];
const vimeoStarts = ['vimeo.com/', 'player.vimeo.com/video/'];

export const isYoutube = (link: string) => /youtube\.com|youtu\.be/.test(link);
const isVimeo = (link: string) => link.includes('vimeo.com');

/** The address of the player alone, with the settings that its widget asks for. */
export function getVideoSrc({ link, autoplay, playerDisabled, repeat }: VideoProps['video']): string {
  if (!isYoutube(link) && !isVimeo(link)) return '';
  const player = isYoutube(link) ? getAddress('youtubeEmbedUrl') : getAddress('vimeoEmbedUrl');
  const bare = link.trim().replace(/^(https:\/\/)?(www\.)?/, '');
  const start = (isYoutube(link) ? youtubeStarts : vimeoStarts).find((text) => bare.startsWith(text)) ?? bare;
  const [id] = bare.slice(start.length).split(/[#?&]/);
  const flag = (isSet: boolean) => (isSet ? 1 : 0);
  return `${player}${id}?enablejsapi=1&autoplay=${flag(autoplay)}&controls=${flag(!playerDisabled)}&loop=${flag(repeat)}`;
}
