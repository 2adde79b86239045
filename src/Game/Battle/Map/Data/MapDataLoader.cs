namespace DravGame.MapData;

/// <summary>Carries one family of settings between a map record and the scene.</summary>
public interface MapDataLoader
{
    void SaveFromHolder(MapDataJsonContainer json, MapDataHolder holder);
    void LoadToHolder(MapDataJsonContainer json, MapDataHolder holder);
}
