using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Announces monsters: the seconds until one appears or leaves, and a mark that points at a monster off the screen.</summary>
public sealed class MonsterGeneratePanel : BattlePanel
{
    /// <summary>A mark that points at an announced monster. Until the monster appears only its generator is set, afterwards only the monster.</summary>
    sealed class IconMaster
    {
        public MonsterGenerator? Generator;
        public Character? Character;
        public int Mark;
    }

    const int NoCharacter = -1;
    const string TraceTemplate = "Prefabs/UI/MonsterTrace.prefab";

    public SceneObject TipsObj = null!;
    public Text Tips = null!;

    [Saved] SceneObject? traces;

    readonly List<IconMaster> masterList = [];

    /// <summary>The monster that was announced last in a survival match. Its mark is removed when the next one is announced; null before the first.</summary>
    IconMaster? previousSurvival;

    string tipsTemplate = "{0}";
    float countDownTime;

    public override Action[] Rehearsal =>
    [
        () => ShowTip(5, 0),
        () =>
        {
            if (Hero is { } hero && MapDataHolder.Instance.Live() is { MonsterGenerators: [{ } from, ..] })
                OnCountDownMonsterGenerate(3, 0, from, hero.CharacterID + DravGame.AirDropItemPanel.PLAYER_ID_BASE, hero.Position + VInt3.forward * 30);
        },
        () =>
        {
            if (Enemy is { } monster && MapDataHolder.Instance.Live() is { MonsterGenerators: [{ } from, ..] }) OnMonsterGenerate(monster, from);
        },
    ];

    protected override bool HearsWhileHidden => false;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CountDownMonsterGenerate, OnCountDownMonsterGenerate },
        { BattleEvents.MonsterGenerateShowIcon, OnMonsterGenerate },
        { BattleEvents.MonsterGenerateFinishMsg, ShowTip },
    };

    static AirDropItemPanel? Marks => Hud?.AirDropItemPanel.Live();

    public override void OnFrame()
    {
        if (Marks is null) return;
        TipsObj.Active = countDownTime > 0;
        if (countDownTime > 0) Tips.Content = tipsTemplate.Replace("{0}", Seconds(countDownTime));
        countDownTime -= LockstepManager.CountdownStep;
        for (int i = masterList.Count - 1; i >= 0; i--)
        {
            if (masterList[i] is { Generator: null } announced && announced.Character is not { IsLiving: true }) Remove(announced);
        }
    }

    /// <param name="character">Id of the monster that will appear; -1 for none.</param>
    void OnCountDownMonsterGenerate(float seconds, int tip, MonsterGenerator generator, int character, VInt3 place)
    {
        ShowTip(seconds, tip);
        if (character == NoCharacter || Marks is not { } marks) return;
        var announced = new IconMaster { Generator = generator, Mark = marks.AddPreDropItem(() => place.vec3, character, false, null) };
        masterList.Add(announced);
        if (generator.GetGeneratorType() != MonsterGenerator.GeneratorType.Survival) return;
        if (previousSurvival is { } last) Remove(last);
        previousSurvival = announced;
    }

    void OnMonsterGenerate(Character monster, MonsterGenerator generator)
    {
        // The distance to a crate is not shown: a crate cannot walk, so the arrow at the edge of the screen is enough.
        if (!AirDropBoxIndicator.IsAirDropBoxCharacter(monster)) Trace(monster);
        if (Marks is not { } marks) return;
        Vec3 Here() => monster.Position.vec3;
        if (masterList.Find(announced => announced.Generator == generator) is { } known)
        {
            (known.Generator, known.Character) = (null, monster);
            marks.GetPreDropItemActorByIndex(known.Mark)?.SetItemPositionLocator(Here);
        }
        else masterList.Add(new IconMaster { Character = monster, Mark = marks.AddPreDropItem(Here, monster.CharacterID, false, null) });
    }

    /// <summary>Shows the distance to a monster until the monster dies.</summary>
    void Trace(Character monster)
    {
        if (PoolManager.Instance.Create<PoolCtrl>(TraceTemplate, null, Vec3.Zero, Quat.Identity, traces) is not { } trace) return;
        trace.Placement.LocalScale = Vec3.One;
        trace.Object.Get<MonsterTrace>()?.Init(monster);
    }

    /// <param name="tip">Id of the text that announces the monster. "{0}" in the text is replaced by the seconds left.</param>
    void ShowTip(float seconds, int tip)
    {
        countDownTime = seconds + LockstepManager.CountdownLead;
        tipsTemplate = StringMgr.Contains(eStringTypeEnum.Event, tip) ? StringMgr.GetStrByID(eStringTypeEnum.Event, tip) : "{0}";
        TipsObj.Active = true;
    }

    void Remove(IconMaster announced)
    {
        if (announced.Mark >= 0) Marks?.RemovePreDropItem(announced.Mark);
        masterList.Remove(announced);
    }

    /// <summary>Formats the seconds until a monster appears or leaves; in the last second with a decimal.</summary>
    static string Seconds(float left) => left > 1
        ? string.Create(CultureInfo.InvariantCulture, $" {MathF.Round(left):0} ") : left.ToString("0.0", CultureInfo.InvariantCulture);
}
