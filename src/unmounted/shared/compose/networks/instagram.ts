import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';

type InstagramProduct = { productName?: string };

export const toSearchProductItems = <Product extends InstagramProduct>(products: readonly Product[]) =>
  createFuzzyIndex(products, ['productName'], { ignoreLocation: true });

export const filterProducts = <Product extends InstagramProduct>(
  query: string,
  {
    searchIndex,
    products,
  }: { searchIndex: ReturnType<typeof toSearchProductItems<Product>>; products: Product[] },
): Product[] => (query ? searchIndex.search(query).map(({ item }) => item) : products);
