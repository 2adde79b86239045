namespace Pellmar;

/// <summary>Marker component without behaviour, which stored scenes and templates contain.</summary>
public sealed class EditAnimator : SceneComponent;
