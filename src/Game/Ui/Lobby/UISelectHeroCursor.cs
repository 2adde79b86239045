using Engine.Ui;

namespace DravGame;

/// <summary>Marks the chosen entry of a list: lies over the entry, and takes its picture and text.</summary>
public sealed class UISelectHeroCursor : SceneComponent
{
    SceneObject? selectGameObj;
    Text? thisTxt;

    public void SetSelectGameObj(SceneObject obj)
    {
        selectGameObj = obj;
        Object.Active = true;
        if (Object.Get<Image>() is { } image) image.Sprite = obj.Get<Image>()?.Sprite;
        thisTxt ??= Object.Below<Text>();
        string? text = obj.Below<Text>()?.Content;
        if (thisTxt is not null)
        {
            thisTxt.Object.Active = text is not null;
            thisTxt.Content = text ?? thisTxt.Content;
        }
        Vec3 scale = Placement.LocalScale;
        Placement.SetParent(obj.Placement);
        Placement.LocalPosition = Vec3.Zero;
        Placement.LocalScale = scale;
    }

    /// <summary>Shows the marker of the chosen entry only while that entry is visible.</summary>
    public void ToggleActive()
    {
        if (selectGameObj.Live() is { } chosen) Object.Active = chosen.ActiveInScene;
    }
}
