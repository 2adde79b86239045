using System.Collections.Generic;
using System.Linq;
using Kessbar;

namespace DravGame;

/// <summary>Positions of a hero's talents on the talent board.</summary>
[Saved]
public sealed class UIGeniusType
{
    /// <summary>Id of the hero whose talents have these positions on the talent board.</summary>
    public int TypeID;
    public int LineGroup;

    /// <summary>Positions of the talents' buttons on the talent board, from the first talent.</summary>
    public Vec3[] PositionList = new Vec3[GeniusMgr.TalentCount];
}

/// <summary>A line from one talent to the next on the talent board.</summary>
[Saved]
public sealed class UIGeniusLineType
{
    /// <summary>Number, counted from 1, of the talent at which this line on the talent board starts.</summary>
    public int ItemID;

    /// <summary>Number of the talent at which a line of the talent board ends, from 1.</summary>
    public int TargetItemID;

    /// <summary>Index of the line's template in <see cref="UIGeniusPanel.BlueLineGameObj"/> and <see cref="UIGeniusPanel.WhiteLineGameObj"/>.</summary>
    public int TypeLineID;
    public Vec3 LinePosition;
}

/// <summary>The board of a hero's talents. Places their buttons and joins them with lines, which are blue where the player has reached the talent.</summary>
public sealed class UIGeniusPanel : SceneComponent
{
    const int Groups = 9;

    public SceneObject[] BlueLineGameObj = [], WhiteLineGameObj = [];
    public List<UIGeniusType> GeniusItemPosition = [];
    public List<UIGeniusLineType> GeniusLinePosition = [];

    /// <summary>
    /// The lines to draw on the talent board of each hero, by hero id from 1: indices in <see cref="GeniusLinePosition"/>. Indices beyond its end are ignored.
    /// </summary>
    [NotSaved] public List<List<int>> GeniusLineDic = [.. Enumerable.Range(0, Groups).Select(static _ => Enumerable.Range(0, GeniusMgr.TalentCount).ToList())];

    readonly List<SceneObject> LinePool = [];

    public void SetPosition(int charID)
    {
        if ((GeniusItemPosition.Find(layout => layout.TypeID == charID) ?? (GeniusItemPosition is [var first, ..] ? first : null)) is { } layout)
        {
            for (int i = 0; i < layout.PositionList.Length; i++)
            {
                if (Placement.Find("Item_Button" + (i + 1)) is { } key) key.LocalPosition = layout.PositionList[i];
            }
        }
        SetLinePosition(charID);
    }

    public void SetLinePosition(int charID)
    {
        LinePool.ForEach(static line => line.Destroy());
        LinePool.Clear();
        int group = charID > GeniusLineDic.Count ? 1 : charID;
        if (group > GeniusLineDic.Count || !Object.ActiveInScene) return;
        int[] state = DravNetworkManager.Instance.MainSocketPlayer is { } player && player.HaveCharacterById(charID)
            ? player.Growth(charID)!.GeniusList : new int[GeniusMgr.TalentCount];
        foreach (int place in GeniusLineDic[group - 1])
        {
            if (place >= GeniusLinePosition.Count) continue;
            UIGeniusLineType line = GeniusLinePosition[place];
            bool isJoined = Util.CallMethod("GeniusCtrl", "CheckCondition", [group, line.ItemID, line.TargetItemID]) is [true, ..];
            SceneObject[] templates = isJoined && state[line.ItemID - 1] > 0 ? BlueLineGameObj : WhiteLineGameObj;
            SceneObject drawn = SceneObject.Copy(templates[line.TypeLineID], Placement);
            (drawn.Active, drawn.Placement.LocalScale, drawn.Placement.LocalPosition) = (true, Vec3.One, line.LinePosition);
            LinePool.Add(drawn);
        }
    }
}
