namespace DravGame;

/// <summary>A match that consists of a lesson only.</summary>
public abstract class TeachingMode : BaseMapScript
{
    protected GameLogicTeaching Lesson { get; } = new();

    protected override void CreateGameplays() => Add(Lesson);
    public override void OnTick(VFixedPoint dt) { }
    public override bool CheckShouldBattleEnd() => Lesson.IsFinished;

    /// <summary>Reports to the server that the player has completed the lesson of the match's mode.</summary>
    /// <param name="clientEvent">Client event to report as well; 0 for none.</param>
    internal static void Report(BattleEngine engine, int clientEvent = 0)
    {
        TaskModule.Instance.SendModeTeachingTask((int)engine.Mode);
        if (clientEvent != 0) MiscValues.ReportClientEvent(clientEvent);
    }
}

/// <summary>Lesson on how to play a hero.</summary>
[ModeName("Character_Teaching")]
public sealed class TeachingModeChar : TeachingMode
{
    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        Lesson.OnFinished += () => TaskModule.Instance.SendCharacterTeachingTask(engine.GetPlayerInfo(engine.MyPlayerIndex)?.CharacterID ?? 0);
    }
}

/// <summary>The first match of a new player.</summary>
[ModeName("NoviceTeachingMode")]
public sealed partial class TeachingModeNewAccount : TeachingMode
{
    static readonly VFixedPoint reviveTime = VFixedPoint.Two;

    /// <summary>Seconds to wait for the server to confirm the end of the lesson.</summary>
    static readonly VFixedPoint patience = VFixedPoint.Create(3);

    VFixedPoint waited;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        Lesson.OnFinishStep += step =>
        {
            if (!Lesson.IsFinished) DravNetworkManager.Instance.SetNoviceTeachingStep(step);
        };
        Lesson.OnFinished += DravNetworkManager.Instance.SetNoviceTeachingFinish;
        BattleEvents.MainPlayerSkillAmmoChange.Register(AlertWhenEmpty);
    }

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicTeamGainExp());
    }

    public override void OnTick(VFixedPoint dt)
    {
        if (Lesson.IsFinished) waited += dt;
    }

    public override bool CheckShouldBattleEnd() => Lesson.IsFinished && (DravNetworkManager.Instance.IsNoviceTeachingFinish || waited > patience);

    public override VFixedPoint GetReviveWaitTime(Character? character) =>
        character?.Type == CharacterType.Player ? reviveTime : base.GetReviveWaitTime(character);
}

/// <summary>Lesson on the growth mode.</summary>
[ModeName("IO_Teaching")]
public sealed class TeachingModeIO : IoMode
{
    const int Learned = 3;

    readonly GameLogicTeaching lesson = new();

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        lesson.OnFinished += () => TeachingMode.Report(Engine, Learned);
        Add(lesson);
    }

    public override bool CheckShouldBattleEnd() => lesson.IsFinished;
    public override bool IsCharacterCanRevive(Character character) => character.IsMainChar;
}

/// <summary>Lesson in the mode in which two camps fight for one capture point.</summary>
[ModeName("Team_Teaching")]
public sealed class TeachingModeTeam : OccupyMode
{
    readonly GameLogicTeaching lesson = new();

    int OwnCamp => Engine.GetPlayerInfo(Engine.MyPlayerIndex)?.Camp ?? 0;

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        lesson.OnFinished += () => TeachingMode.Report(Engine);
        Add(lesson);
    }

    /// <summary>True when the lesson is over. Also true when the enemy has won, since the capture point is closed then and the lesson cannot go on.</summary>
    public override bool CheckShouldBattleEnd() =>
        GetControlProgress(OwnCamp) >= OccupyConfig.MaxControlProgress ? lesson.IsFinished : Stage == OccupyModeStageType.End;
}

/// <summary>Lesson on the survival mode: its shrinking circle, gates and items.</summary>
[ModeName("Survival_Teaching")]
public sealed class TeachingModeSurvival : SurvivalMode
{
    const int Learned = 4;

    readonly GameLogicTeaching lesson = new();

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        BattleEvents.CharacterDie.Unregister(OnCharacterDie);
    }

    protected override void CreateModeGameplays()
    {
        Add(new GameLogicItemSystem());
        lesson.OnFinished += () => TeachingMode.Report(Engine, Learned);
        Add(lesson);
    }

    public override bool CheckShouldBattleEnd() => lesson.IsFinished;

    /// <summary>Only the player who takes the lesson is revived, since the lesson could not go on without that hero.</summary>
    public override bool IsCharacterCanRevive(Character character) => character.IsMainChar;

    /// <summary>Drops the lesson's loot where the first hero dies.</summary>
    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (dead.Type != CharacterType.Player) return;
        BattleEvents.CharacterDie.Unregister(OnCharacterDie);
        Engine.ItemMgr.DropLootWhenUnitDie(GameConst.ConstKeyAiLootInSurvivalTeachingMode.Whole, dead, null, VFixedPoint.Zero, VFixedPoint.Zero);
    }
}
