namespace DravGame;

/// <summary>Something that befalls the whole map, by the match's clock.</summary>
public abstract partial class BaseMapEvent : SceneComponent;
