using Pellmar;

namespace DravGame;

// Shows a page of the guide in front of a mark in the scene while the player's hero is in the area.
public sealed partial class ScreenGuideTriggerArea
{
    /// <summary>Distance from the mark in the scene forward to the guide's page, in units.</summary>
    const float Ahead = 4;

    /// <summary>Distance from the mark in the scene down to the guide's page, in units.</summary>
    const float Below = 1;

    public SceneObject? CameraPosition;

    /// <summary>Effect that draws players to the area until one has come.</summary>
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
