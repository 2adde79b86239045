using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>Mark of the spot that a player has pointed out on the map. Hidden if there is none, and after the view has changed to another hero.</summary>
public sealed class MapMarkIndicator : BaseIndicator
{
    public Image Img_Mark = null!;
    [NotSaved] public Character? Char;

    public void Init(SmallMapMgr smallMapMgr, Character? character)
    {
        if (character is null)
        {
            MDebug.LogError("CharacterIndicator.Init - character is null!");
            return;
        }
        (SmallMapManager, Char) = (smallMapMgr, character);
    }

    public override void DoUpdate(float dt)
    {
        CharacterMapMark? mark = Char?.Info.MapMark;
        Object.Active = mark?.isActive() == true && SmallMapMgr.IsMarkShown(Char!);
        if (!Object.Active) return;
        Img_Mark.Colour = mark!.color;
        PutAt(mark.Pos);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is MapMarkIndicator mark) (SmallMapManager, Char) = (mark.SmallMapManager, mark.Char);
    }
}
