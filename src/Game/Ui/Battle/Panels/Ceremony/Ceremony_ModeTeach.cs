using System.Collections.Generic;
using System.Linq;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Pages that show new players how a mode is played. A click turns the page.</summary>
public sealed class Ceremony_ModeTeach : CeremonyItemCtrl
{
    [Saved]
    public sealed class TeachItem
    {
        /// <summary>Key of the text on a page about the game mode. If it is empty, the page shows the last text that the map's table row names.</summary>
        public string textID = "";

        public Sprite? mainIcon, arrowIcon;
    }

    const int SureText = 1525, QuestionPopup = 2;

    /// <summary>Number of matches after which a player no longer sees the pages about a game mode.</summary>
    public int battleCountLimit = 10;

    public OrderClickComp? teachCtrl;
    public List<TeachItem> techItems = [];

    SceneObject? curRoot;

    public override CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go)
    {
        curRoot = cfg.UiRoot;
        teachCtrl ??= Placement.Find("TeachContent")?.Object.Get<OrderClickComp>();
        if (DravNetworkManager.Instance.BattleCount >= battleCountLimit || teachCtrl.Live() is not { } pages)
        {
            OnPlayEnd();
            return CeremonyRetFlag.Cover;
        }
        BuildPages(pages.Placement);
        pages.Init(1);
        pages.OnShowEnd = OnPlayEnd;
        if (Placement.Parent is { } parent) parent.Object.Active = true;
        Object.Active = true;
        pages.Object.Active = true;
        Placement.Find("btn_ignore")?.Object.Get<Button>()?.OnClick.Add(OnPlayEnd);
        return CeremonyRetFlag.Cover;
    }

    public override CeremonyRetFlag PlayEnd() => CeremonyRetFlag.Cover;

    /// <summary>Asks whether to leave out the rest of the pages about the game mode.</summary>
    public void OnTryIgnoreTeach()
    {
        string question = StringMgr.GetStrByID(eStringTypeEnum.UI, SureText);
        DravUIManager.Instance.OpenPopupPanelBase(question, question, OnPlayEnd, QuestionPopup);
    }

    /// <summary>Creates the pages about the game mode as copies of the first child of <paramref name="list"/>.</summary>
    void BuildPages(Placement list)
    {
        SceneObject template = list.Children[0].Object;
        string ofMap = "Map." + BattleEngine.Current?.MapConfig?.ModeTeachID.LastOrDefault();
        template.Active = false;
        for (int i = 0; i < techItems.Count; i++)
        {
            TeachItem item = techItems[i];
            SceneObject page = SceneObject.Copy(template, list);
            page.Name = "item_" + i;
            page.Placement.LocalRotation = Quat.Identity;
            page.Placement.LocalScale = Vec3.One;
            if (page.Placement is RectPlacement rect) rect.AnchoredPosition = Vec2.Zero;
            page.Placement.Find("title")?.Object.Get<LText>()?.TryParse(item.textID == "" ? ofMap : item.textID);
            if (page.Placement.Find("mainIcon")?.Object.Get<Image>() is { } picture) picture.Sprite = item.mainIcon;
            if (page.Placement.Find("arrow")?.Object is not { } arrow) continue;
            if (arrow.Get<Image>() is { } image) image.Sprite = item.arrowIcon;
            arrow.Active = item.arrowIcon is not null;
        }
    }

    public void OnPlayEnd()
    {
        if (curRoot.Live() is { } item) item.Active = false;
        Object.Active = false;
        if (Placement.Parent is { } parent) parent.Object.Active = false;
    }
}
