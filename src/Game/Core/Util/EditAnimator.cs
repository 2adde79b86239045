namespace Pellmar;

/// <summary>A mark that stored scenes and templates carry.</summary>
public sealed class EditAnimator : SceneComponent;
