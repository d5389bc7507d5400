import { delay, map, mergeMap, type Observable, of, throwError, timer } from 'rxjs';
import { AssetManagerApiService } from '@/api/assetManagerServices';
import { ScrapperApiService } from '@/api/commonServices';
import { ConversationApiService } from '@/api/engageServices';
import { FileUploaderApiService, MediaApiService, MediaLibraryApiService } from '@/api/mediaServices';
import { LocationSearchApiService, PinterestBoardApiService } from '@/api/publishServices';
import {
  FacebookApiService,
  InstagramApiService,
  TwitterApiService,
  YoutubeApiService,
} from '@/api/socialNetworkServices';
import type { MediaEntity } from '@/shared/records/media';

const COLORS = ['4989f5', 'd9534f', '3a9d6e', 'e0a030', '7a5cc0'];
const picture = (index: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><rect width="300" height="200" fill="#${COLORS[index % COLORS.length]}"/><text x="20" y="120" font-size="80" fill="white">${index + 1}</text></svg>`,
  )}`;

const toMedia = (index: number): MediaEntity => ({
  id: `m${index + 1}`,
  mediaType: 'photo',
  isPhoto: true,
  url: picture(index),
  altText: `Picture ${index + 1}`,
});
export const pictures = (count: number, from = 0) =>
  Array.from({ length: count }, (_, index) => toMedia(from + index));

let uploads = 0;
const arrive = (): Observable<MediaEntity> => timer(3000).pipe(map(() => toMedia(100 + uploads++)));

/** What a network finds: some things whose names begin with the text. */
const findNamed = (text: string) =>
  text === 'error'
    ? throwError(() => new Error('Refused'))
    : of(
        ['Kyoto', '大阪', 'Uji', 'Nara', 'Shizuoka', 'Kagoshima'].map((city, index) => ({
          id: `${text}${index}`,
          name: `${text} ${city}`,
          username: `${text}_${index}`,
          picture: index % 2 ? picture(index) : {},
          profilePicture: picture(index),
        })),
      ).pipe(delay(300));
const list = (...names: string[]) =>
  of(names.map((name, index) => ({ id: `${index}`, name }))).pipe(delay(300));

/** Stands for the service: slow, and it refuses each picture on the web the first time. */
const services = new Map<unknown, object>([
  [
    AssetManagerApiService,
    {
      getAssets: (_spaceId: string, { skip, limit }: { skip: number; limit: number }) =>
        of(
          pictures(Math.min(limit, 25 - skip), skip).map((media) => ({ id: media.id, type: 'photo', media })),
        ).pipe(delay(300)),
    },
  ],
  [
    ConversationApiService,
    {
      openAiTextCompletion: ({ inputText }: { inputText: string }) =>
        timer(1000).pipe(map(() => `${inputText} 😊`)),
    },
  ],
  [
    ScrapperApiService,
    { getScrapperByUrl: () => of({ additionalImages: [1, 2, 2].map((index) => ({ url: picture(index) })) }) },
  ],
  [
    MediaLibraryApiService,
    {
      getMedia: ({ query, source }: { query: string; source: string }) =>
        of(
          pictures(7).map(({ url }, index) => ({
            mediaType: 'photo',
            name: `${query} ${index + 1}, ${source}`,
            thumbnail: { url },
            original: { url: `${url}#${index}` },
          })),
        ).pipe(delay(300)),
    },
  ],
  [
    LocationSearchApiService,
    {
      search: (_spaceId: string, text: string) =>
        text === 'error'
          ? throwError(() => new Error('Refused'))
          : of(
              ['Kyoto', '大阪', 'Uji'].map((city, index) => ({
                id: `l${index}`,
                name: `${text}, ${city}`,
                singleLineLocation: `${index + 1} Tea Street, ${city}, Japan`,
              })),
            ).pipe(delay(300)),
    },
  ],
  [
    FacebookApiService,
    {
      pageSearch: (_spaceId: string, text: string) => findNamed(text),
      getProfilePermission: (id: string) => of(!id.endsWith('Osaka')).pipe(delay(300)),
    },
  ],
  [
    InstagramApiService,
    { brandedContentSponsorsSearch: (_channel: string, text: string) => findNamed(text) },
  ],
  [TwitterApiService, { searchUser: (_spaceId: string, text: string) => findNamed(text) }],
  [PinterestBoardApiService, { getBoards: () => list('Tea tables', 'レシピ', 'Ceramics') }],
  [
    YoutubeApiService,
    {
      getCategories: () => list('Food & drink', 'Travel'),
      getPlaylists: () => list('How to brew', '茶畑にて'),
    },
  ],
  [FileUploaderApiService, { uploadAsset: () => of({ url: '', fields: {} }) }],
  [
    MediaApiService,
    {
      registerMedia: arrive,
      generateAltText: () => of({ normal: 'A cup of tea' }).pipe(delay(1000)),
      updateItem: (_spaceId: string, id: string, changes: object) =>
        timer(1000).pipe(
          mergeMap(() =>
            Object.values(changes).includes('error')
              ? throwError(() => new Error('Refused'))
              : of({ id, ...changes }),
          ),
        ),
      uploadMediaByUrl: () =>
        timer(1000).pipe(mergeMap(() => (uploads++ % 2 ? arrive() : throwError(() => new Error('Refused'))))),
    },
  ],
]);
/** Answers the components that ask the service themselves. */
export const sampleServices = { get: (service: unknown) => services.get(service) } as never;
