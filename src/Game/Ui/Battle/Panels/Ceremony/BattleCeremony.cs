/*
 * Turns each stage event of a ceremony into changes of the scene. OnPlayCeremony receives the
 * stage with its CeremonyCfgItem and hands the item to one method per stage. Init has to come
 * first: it creates the ceremony's root and its hidden parts and stores them in the item, where
 * the later stages look them up, so the panel itself keeps no list of running ceremonies. Effects
 * open and close through OpenEffect and CloseEffect, where a CeremonyItemCtrl on the effect can
 * take over. PreLoadUI only prepares pools and touches no CeremonyCfgItem.
 */
using System;
using Engine.Motion;
using Engine.Sounds;
using Engine.Ui;
using static DravGame.BattleProcess;

namespace DravGame;

/// <summary>
/// Shows the ceremonies that <see cref="BattleProcess"/> plays. Each consists of a start effect, a countdown in whole seconds and an end effect; those for
/// which the table row names no template are left out.
/// </summary>
public sealed class BattleCeremony : BattlePanel
{
    /// <summary>
    /// Children of the ceremony's root template are found by these names, so renaming one in the
    /// template requires the same change here.
    /// </summary>
    const string StartRoot = "StartEffect_Root", CountDownRoot = "CountDown_Root", EndRoot = "EndEffect_Root";

    /// <summary>Parent of the match's ceremonies, each with its effects and its countdown. The one that started last lies below the others.</summary>
    public RectPlacement Root = null!;

    /// <summary>Parent of the effects and countdowns that are created in advance, until a ceremony uses them.</summary>
    public SceneObject PreLoadRoot = null!;

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.PlayBattleCeremony, OnPlayCeremony } };

    public override Action[] Rehearsal => [static () =>
    {
        if (Match is { MapScript.MapUIConfig.Ceremony_List: { } all } match)
            foreach (int id in all) match.Process.PlayCeremony(id);
    }];

    public override void OnCreated()
    {
        base.OnCreated();
        if (PoolManager.PreLoadCeremony) PreLoadUI();
    }

    public void PreLoadUI()
    {
        int mode = Match?.MapConfig?.MapMode ?? 0;
        if (TableMapUIScriptable.Get()?.GetData(mode) is not { } rules)
        {
            MDebug.LogError("Error MapUI ID : " + mode);
            return;
        }
        // Only an id with a time at the same index counts: five ids and three times give 3, and
        // the last two ids are not preloaded.
        int count = Math.Min(rules.Ceremony_List.Length, rules.Ceremony_Time.Length);
        for (int i = 0; i < count; i++)
        {
            // Ids of 0 or less and ids without a table row get no effect pools, but the pool of
            // roots below is sized by count, which includes them.
            if (rules.Ceremony_List[i] <= 0 || TableMapCeremonyScriptable.Get()?.GetData(rules.Ceremony_List[i]) is not { } row) continue;
            foreach (string template in new[] { row.Start_Effect, row.End_Effect, row.CountDown_Prefab })
                if (!string.IsNullOrEmpty(template)) PoolManager.Instance.CreatePool(template, null, 1, 1, PreLoadRoot);
        }
        if (count > 0) PoolManager.Instance.CreatePool(GameConst.CeremonyRootPrefab, null, count, count, PreLoadRoot);
    }

    /// <summary>
    /// LoadCfgUI leaves UIRoot null when there is no template, so such an effect is invalid
    /// whatever its duration.
    /// </summary>
    public static bool isValidEffect(EffectItem? item) => item is { duration: > 0 } && item.UIRoot.Live() is not null;
    public static bool isValidAudio(string? path) => !string.IsNullOrEmpty(path);

    void OnPlayCeremony(CeremonyMsgType stage, CeremonyCfgItem cfg)
    {
        // The last index puts the panel above its siblings. This is repeated at each stage, since
        // a sibling may have been added or moved after it in the meantime.
        Placement.Index = Placement.Parent!.Children.Count - 1;
        DravUIManager.Instance.m_BattleMainUI.Live()?.RaiseSettings();
        switch (stage)
        {
            case CeremonyMsgType.Init: LoadCeremonyUI(cfg); break;
            case CeremonyMsgType.Open_StartEffect: Open_StartEffect(cfg); break;
            case CeremonyMsgType.Close_StartEffect: Close_StartEffect(cfg); break;
            case CeremonyMsgType.UpdateCountDown: UpdateCountDown(cfg); break;
            case CeremonyMsgType.Open_EndEffect: Open_EndEffect(cfg); break;
            case CeremonyMsgType.Close_EndEffect: Close_EndEffect(cfg); break;
            default: MDebug.LogError("PlayCeremony Error : " + stage); break;
        }
    }

    public void LoadCeremonyUI(CeremonyCfgItem cfg)
    {
        // Both early returns leave UiRoot and isInitUI untouched, so only a ceremony whose root
        // and table row were found is marked as ready.
        if (LoadCfgUI(GameConst.CeremonyRootPrefab, Root, "item_" + cfg.CfgID) is not { Placement: RectPlacement item }) return;
        if (TableMapCeremonyScriptable.Get()?.GetData(cfg.CfgID) is not { } row)
        {
            MDebug.LogError("can not fount CeremonyCfg : " + cfg.CfgID);
            return;
        }
        // A part for which the row names no template becomes null here, and the later stages then
        // skip it.
        cfg.startEffect.UIRoot = LoadCfgUI(row.Start_Effect, item.Find(StartRoot));
        cfg.countDown.UIRoot = LoadCfgUI(row.CountDown_Prefab, item.Find(CountDownRoot));
        cfg.endEffect.UIRoot = LoadCfgUI(row.End_Effect, item.Find(EndRoot));
        CreateAndReset(item.Object, Root);
        cfg.UiRoot = item.Object;
        cfg.isInitUI = true;
        // The root becomes visible while its parts are still hidden, so a later stage only has to
        // activate the part it needs.
        item.Object.Active = true;
    }

    public void Open_StartEffect(CeremonyCfgItem cfg)
    {
        if (cfg.UiRoot.Live() is not { } item) return;
        item.Placement.Index = 0;
        OpenEffect(cfg.startEffect, item.Placement.Find(StartRoot), cfg);
    }

    public void Close_StartEffect(CeremonyCfgItem cfg) => CloseEffect(cfg.startEffect);

    /// <summary>
    /// With a duration of 3, the call at 3 fits the counter into its parent and activates it, those
    /// at 2 and 1 only replay the clip and change the number, and the one at 0 hides the parent.
    /// Without a call at the full duration the counter would stay hidden.
    /// </summary>
    public void UpdateCountDown(CeremonyCfgItem cfg)
    {
        if (cfg.UiRoot.Live()?.Placement.Find(CountDownRoot) is not { } root) return;
        if (cfg.countDown.curTime < 1)
        {
            root.Object.Active = false;
            return;
        }
        if (cfg.countDown.curTime == cfg.countDown.duration && CreateAndReset(cfg.countDown.UIRoot, root) is { } counter) counter.Active = true;
        root.Object.Active = true;
        root.Object.Below<ClipPlayer>()?.Play();
        if (root.Object.Below<Text>() is { } number) number.Content = cfg.countDown.curTime.ToString();
    }

    public void Open_EndEffect(CeremonyCfgItem cfg) => OpenEffect(cfg.endEffect, cfg.UiRoot.Live()?.Placement.Find(EndRoot), cfg);

    public void Close_EndEffect(CeremonyCfgItem cfg)
    {
        // The root is hidden right after the end effect closes, even if a controller returned
        // Cover and handles the effect itself.
        CloseEffect(cfg.endEffect);
        if (cfg.UiRoot.Live() is { } item) item.Active = false;
    }

    /// <summary>Starts an effect of a ceremony. If the effect has a controller, the controller may show it in its own way instead.</summary>
    static void OpenEffect(EffectItem effect, Placement? parent, CeremonyCfgItem cfg)
    {
        if (CreateAndReset(effect.UIRoot, parent) is not { } shown) return;
        // Cover leaves activation, animation and sound to the controller. Without a controller the
        // result is null, which is not Cover, so the effect is shown here.
        if (shown.Below<CeremonyItemCtrl>()?.PlayStart(cfg, shown) == CeremonyItemCtrl.CeremonyRetFlag.Cover) return;
        shown.Active = true;
        // Restarts only a clip that has already run to its end, as when an effect is shown again;
        // one still running is not interrupted.
        if (shown.Get<ClipPlayer>() is { HasEnded: true } animation) animation.Play();
        if (isValidAudio(effect.audioPath)) SoundPlayer.Once(effect.audioPath);
    }

    static void CloseEffect(EffectItem effect)
    {
        if (effect.UIRoot.Live() is not { } shown) return;
        if (shown.Below<CeremonyItemCtrl>()?.PlayEnd() != CeremonyItemCtrl.CeremonyRetFlag.Cover) shown.Active = false;
    }

    /// <summary>Creates a part of a ceremony, such as its countdown, hidden until it is needed. Null without a template.</summary>
    static SceneObject? LoadCfgUI(string? template, Placement? parent, string? name = null)
    {
        if (string.IsNullOrEmpty(template)) return null;
        if (PoolManager.Instance.Create<PoolCtrl>(template, null, Vec3.Zero, Quat.Identity, parent?.Object)?.Object is not { } made) return null;
        if (name is not null) made.Name = name;
        // The object comes from a pool, so its scale and position are set explicitly instead of
        // being taken as they are.
        made.Placement.LocalScale = Vec3.One;
        if (made.Placement is RectPlacement rect) rect.AnchoredPosition = Vec2.Zero;
        made.Active = false;
        return made;
    }

    /// <summary>Moves an element of a ceremony to another parent, which it then fills.</summary>
    static SceneObject? CreateAndReset(SceneObject? go, Placement? parent)
    {
        // Despite the method's name nothing is created: the same object is returned, or null if it
        // is missing or no longer live, which callers take as nothing to show.
        if (go.Live() is not { } thing) return null;
        thing.Placement.SetParent(parent, false);
        if (thing.Placement is RectPlacement rect)
        {
            rect.OffsetMin = Vec2.Zero;
            rect.OffsetMax = Vec2.One;
            rect.AnchoredPosition = Vec2.Zero;
        }
        else thing.Placement.LocalPosition = Vec3.Zero;
        thing.Placement.LocalScale = Vec3.One;
        thing.Placement.LocalRotation = Quat.Identity;
        return thing;
    }
}
