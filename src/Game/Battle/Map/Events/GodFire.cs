namespace DravGame;

/// <summary>Burns whoever stands in it.</summary>
public abstract partial class GodFire : BaseMapEvent;
