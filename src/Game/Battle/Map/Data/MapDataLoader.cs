namespace DravGame.MapData;

/// <summary>Transfers one kind of settings between a map record and the scene.</summary>
public interface MapDataLoader
{
    void SaveFromHolder(MapDataJsonContainer json, MapDataHolder holder);
    void LoadToHolder(MapDataJsonContainer json, MapDataHolder holder);
}
