using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the faces of the players of both teams, with the team of the viewed hero first.</summary>
public sealed class TableConfigHolder : SceneComponent
{
    const string Card = "Prefabs/UI/HourGlassBattleMember.prefab";

    /// <summary>Distance between the small map and the players' faces, in canvas units.</summary>
    const float Gap = 12;

    public Placement SelfContainerRoot = null!, OtherContainerRoot = null!;

    /// <summary>
    /// Position of the players' faces in survival matches, in canvas units. Only the viewed hero's team is shown there, above the small map instead of beside
    /// it.
    /// </summary>
    public Vec2 PlaceAlone;

    /// <summary>The hero whose team is shown first; null before the first team is shown.</summary>
    Character? viewer;

    /// <summary>Whether a hero has joined or replaced another one, and needs a card with a face.</summary>
    bool hasNewcomer;

    EventHandlers Heard => field ??= new(this) { { BattleEvents.InBattlePlayerAdd, _ => hasNewcomer = true } };

    public override void OnCreated() => Heard.Register();
    public override void OnDestroyed() => Heard.Unregister();

    /// <summary>Updates the faces of the teams when a viewer has switched to another hero, or a hero has joined.</summary>
    public override void OnFrame()
    {
        if (viewer is not null) Init();
    }

    /// <summary>Shows the faces of the teams, if anything has changed. First called once there is a hero to follow.</summary>
    public void Init()
    {
        if (BattleEngine.Current is not { } engine || engine.GetFocusedCharacter() is not { } focused || focused == viewer && !hasNewcomer) return;
        (viewer, hasNewcomer) = (focused, false);
        InitHeaders(focused.Camp, focused.CharacterIndex, SelfContainerRoot);
        bool hasOther = engine.Mode != LevelMode.Survival;
        if (OtherContainerRoot.Parent is { } other) other.Object.Active = hasOther;
        if (SelfContainerRoot.Parent?.Find("bg") is { } plate) plate.Object.Active = hasOther;
        if (SelfContainerRoot.Parent is RectPlacement own)
            own.AnchoredPosition = !hasOther ? PlaceAlone
                : own.AnchoredPosition with { X = Gap + (DravUIManager.Instance.m_BattleMainUI.Live()?.SmallMapManager.Live()?.Right ?? 0) };
        if (hasOther) InitHeaders(focused.Camp == 1 ? 2 : 1, focused.CharacterIndex, OtherContainerRoot);
    }

    /// <summary>Shows the faces of a camp's players. Returns true if the camp has no heroes.</summary>
    public bool InitHeaders(int camp, int myIndex, Placement root)
    {
        if (BattleEngine.Current?.GetCharactersByCamp(camp) is not { Count: > 0 } team) return true;
        while (root.Children.Count > 0) root.Children[0].Object.DestroyNow();
        SceneObject? template = Store.Load<SceneObject>(Card);
        foreach (bool isOwn in new[] { true, false })
        {
            foreach (Character member in team)
                if (member.Type == CharacterType.Player && member.CharacterIndex == myIndex == isOwn) AddCard(template, member, root);
        }
        return false;
    }

    static void AddCard(SceneObject? template, Character member, Placement root)
    {
        if (template is null) return;
        SceneObject card = SceneObject.Copy(template, root);
        card.Active = true;
        card.Placement.LocalScale = Vec3.One;
        card.Get<HourGlassBattleMember>()?.Init(member);
    }
}
