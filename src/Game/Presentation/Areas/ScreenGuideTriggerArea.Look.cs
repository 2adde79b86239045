using Pellmar;

namespace DravGame;

/// <summary>The page stands before a mark of the scene for as long as the visit lasts.</summary>
public sealed partial class ScreenGuideTriggerArea
{
    /// <summary>How far before the mark, and below it.</summary>
    const float Ahead = 4, Below = 1;

    public SceneObject? CameraPosition;

    /// <summary>Draws players here, until one has come.</summary>
    public SceneObject? GuideEffect;

    SceneObject? page;

    void OpenGuide()
    {
        if (GuideEffect.Live() is { } effect) effect.Active = false;
        CloseGuide();
        if (CameraPosition.Live() is not { } mark || TemplateHelper.InstantiateAndReset("Prefabs/UI/GuideCanvas", null) is not { } made) return;
        page = made;
        Placement eye = mark.Placement;
        made.Placement.Position = eye.Position + eye.Forward * Ahead - eye.Up * Below;
        made.Placement.Forward = eye.Forward;
    }

    void CloseGuide() => page.Live()?.Destroy();
}
