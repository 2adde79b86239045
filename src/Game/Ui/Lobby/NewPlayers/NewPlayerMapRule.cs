using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>Explains the game modes, or other subjects that a script provides. Each page has a text with pictures below it.</summary>
public sealed class NewPlayerMapRule : SceneComponent
{
    /// <summary>An explanation that a script provides, with a tab and a page.</summary>
    public sealed class ItemData
    {
        /// <summary>Id of the interface text on the tab of the explanation.</summary>
        public int strSheetID;
        /// <summary>Id of the interface text that is shown on the page of the explanation.</summary>
        public int descID;

        public List<ListItemData> listData = [];
    }

    public sealed class ListItemData
    {
        /// <summary>Id of the picture's caption in the interface texts; 0 for none.</summary>
        public int contentID;

        public string imgPath = "";
    }

    const string Label = "Text", Caption = "Text_Detail";

    /// <summary>Marker that lies on the tab of the open explanation.</summary>
    public Placement Transform_Cursor = null!;

    public Text TextRuleDetail = null!;
    public List<SceneObject?> RuleModeButtomList = [];

    /// <summary>Names of the pictures that explain a game mode.</summary>
    public string[] IOMapRule = [], TeamMapRule = [], SurvivalMapRule = [], TrainingMapRule = [], TeamSurvivalMapRule = [], ThreeBattleMapRule = [],
        RankMapRule = [], TowerMapRule = [], CargoMapRule = [], LandingMapRule = [];

    public ScrollView? Scroll;
    public SizeFitter? Text_Fitter;

    /// <summary>Elements that show the pictures of the open explanation.</summary>
    public List<SceneObject?> MapRuleList = [];

    /// <summary>Arranges the pictures of the open explanation.</summary>
    public GridLayout? Pictures;
    /// <summary>Room for each picture: one or two are larger and stand one below the other.</summary>
    public Vec2 SizeOfTwo, SizeOfMany;

    [NotSaved] public List<ItemData> extenData = [];

    /// <summary>For each game mode: its name, the names of its pictures, and the ID of its row in the table of mode buttons.</summary>
    (string Mode, string[] Pictures, int Row)[] Modes => field ??=
    [
        ("混战模式", IOMapRule, 14), ("团队竞技", TeamMapRule, 11), ("单人生存", SurvivalMapRule, 21),
        ("组队生存", TeamSurvivalMapRule, 22), ("三强争霸", ThreeBattleMapRule, 16), ("训练靶场", TrainingMapRule, 15),
        ("排位竞技", RankMapRule, 19), ("炮塔争夺", TowerMapRule, 12), ("货物争夺", CargoMapRule, 13), ("轮换占点", LandingMapRule, 17),
    ];

    /// <summary>Explains the game modes of one group: the group whose element (Node_Mode01 to Node_Mode03) is visible beside this panel.</summary>
    public void InitMapRuleNode()
    {
        int group = Enumerable.Range(0, 3).FirstOrDefault(node => Placement.Parent?.Find($"Node_Mode0{node + 1}") is { Object.ActiveInScene: true });
        int[] modes = RowOf(group)?.SecondaryMode ?? [];
        FillTabs(modes.Length, i => TitleOf(RowOf(modes[i])), (tab, _) => SwitchMapRule(tab));
    }

    /// <param name="obj">The tab of the game mode. Its label is the name of the mode.</param>
    public void SwitchMapRule(SceneObject? obj)
    {
        string label = LabelOf(obj);
        var (_, pictures, id) = Modes.FirstOrDefault(mode => label != "" && StringMgr.GetWord(mode.Mode) == label);
        if (RowOf(id) is { } row)
        {
            if (RuleModeButtomList.Find(tab => LabelOf(tab) == TitleOf(row)) is { } tab) MoveCursor(tab, TitleOf(row));
            if (int.TryParse(row.Rule, CultureInfo.InvariantCulture, out int rule)) TextRuleDetail.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, rule);
        }
        FillPictures(pictures?.Length ?? 0, (place, i) => DravUIUtility.SetImageFormAtlas(place, pictures![i]));
    }

    /// <summary>Shows the explanations that a script has provided, in place of those of the game modes.</summary>
    public void InitMapRuleNode_Comm()
    {
        FillTabs(extenData.Count, i => TextOf(extenData[i].strSheetID), (tab, i) => ChangeSheetInfo(tab, extenData[i]));
        InitCloseBtn("Button_Close");
        InitCloseBtn("Button_CloseBg");
    }

    public void ChangeSheetInfo(SceneObject obj, ItemData data)
    {
        MoveCursor(obj, TextOf(data.strSheetID));
        TextRuleDetail.Content = TextOf(data.descID);
        FillPictures(data.listData.Count, (place, i) =>
        {
            if (data.listData[i].imgPath is { Length: > 0 } picture) DravUIUtility.SetImageFormAtlas(place, picture);
            if (data.listData[i].contentID > 0 && place.Placement.Find(Caption) is { } caption)
                DravUIUtility.SetText(caption.Object, TextOf(data.listData[i].contentID));
        });
    }

    void InitCloseBtn(string name)
    {
        if (Placement.Find(name)?.Object.Get<Button>() is not { } button) return;
        button.OnClick.Clear();
        button.OnClick.Add(() =>
        {
            Object.Active = false;
            button.OnClick.Clear();
        });
    }

    /// <summary>Fills the tabs of the explanations and opens the first one.</summary>
    void FillTabs(int count, Func<int, string> name, Action<SceneObject, int> open)
    {
        for (int i = 0; i < RuleModeButtomList.Count; i++)
        {
            if (RuleModeButtomList[i].Live() is not { } tab) continue;
            int page = i;
            Button? button = tab.Get<Button>();
            button?.OnClick.Clear();
            tab.Active = i < count;
            if (i >= count) continue;
            DravUIUtility.SetText(tab.Placement.Find(Label)?.Object, name(i));
            button?.OnClick.Add(() => open(tab, page));
            SoundAdaptor.LetKeysClick(tab);
            if (i == 0) open(tab, page);
        }
    }

    void FillPictures(int count, Action<SceneObject, int> fill)
    {
        for (int i = 0; i < MapRuleList.Count; i++)
        {
            if (MapRuleList[i].Live() is not { } place) continue;
            place.Active = i < count;
            if (i < count) fill(place, i);
        }
        if (Pictures.Live() is { } grid) grid.CellSize = count > 2 ? SizeOfMany : SizeOfTwo;
        if (Scroll.Live() is { } view) (view.Position, view.Velocity) = (Vec2.One, Vec2.Zero);
    }

    void MoveCursor(SceneObject tab, string name)
    {
        Transform_Cursor.SetParent(tab.Placement);
        Transform_Cursor.LocalPosition = Vec3.Zero;
        DravUIUtility.SetText(Transform_Cursor.Find(Label)?.Object, name);
    }

    static TableMapModeButton? RowOf(int id) => TableMapModeButtonScriptable.Get()?.GetData(id);
    static string TitleOf(TableMapModeButton? row) => StringMgr.GetWord(row?.ModeName ?? "");
    static string LabelOf(SceneObject? tab) => tab.Live()?.Placement.Find(Label)?.Object.Get<Text>()?.Content ?? "";
    static string TextOf(int id) => StringMgr.GetStrByID(eStringTypeEnum.UI, id);
}
