using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// The way out of the hall where all begin. It opens after a while, and takes whoever waits in it to one of its targets. A
/// camp that goes through it one after another arrives at one place.
/// </summary>
public sealed partial class SurvivalTransferGateArea : BaseArea
{
    public enum State { CoolDown, Active }

    sealed class CharacterTimeInfo(Character character)
    {
        public readonly Character Char = character;

        /// <summary>Seconds inside the open gate.</summary>
        public VFixedPoint InTime;
    }

    /// <summary>Seconds: until it opens, and for which one has to stay in it.</summary>
    public float StartTime, ActiveTime;

    public Placement?[] TransferPoses = [];

    readonly List<VInt3> transferPosList = [];

    /// <summary>In the order in which they came.</summary>
    readonly List<CharacterTimeInfo> timeInfoList = [];

    /// <summary>Index of the target of each camp.</summary>
    readonly Dictionary<int, int> campIndexMap = [];

    /// <summary>Targets that no camp has got in this round.</summary>
    readonly List<int> randomBackupList = [];

    VFixedPoint startTime, activeTime, cdDurationTime;
    State state;

    public override AreaType GetAreaType() => AreaType.SurvivalTransferGate;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        this.CallSafely(static gate => gate.PrepareLook());
    }

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        (state, cdDurationTime) = (State.CoolDown, VFixedPoint.Zero);
        (startTime, activeTime) = (VFixedPoint.Create(StartTime), VFixedPoint.Create(ActiveTime));
        transferPosList.Clear();
        foreach (Placement? target in TransferPoses)
        {
            if (target.Live() is not null) transferPosList.Add(new VInt3(target!.Position));
        }
        if (transferPosList.Count == 0)
        {
            MDebug.LogError($"Area [{Name}] You must set more than one transfer position!!");
            transferPosList.Add(new VInt3(Position));
        }
        timeInfoList.Clear();
        campIndexMap.Clear();
        RefillRandomBackupList();
        this.CallSafely(static (gate, engine) => gate.CreateHud(engine), engine);
    }

    /// <summary>Whoever came too early waits from the opening on.</summary>
    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        if (state == State.CoolDown)
        {
            cdDurationTime += dt;
            if (cdDurationTime < startTime) this.CallSafely(static gate => gate.ShowCoolDown(1 - (gate.cdDurationTime / gate.startTime).ToFloat));
            else
            {
                state = State.Active;
                this.CallSafely(static gate => gate.ShowOpening());
            }
            return;
        }
        for (int i = 0; i < timeInfoList.Count; i++)
        {
            CharacterTimeInfo info = timeInfoList[i];
            info.InTime += dt;
            bool isOver = info.InTime > activeTime;
            this.CallSafely(static (gate, info, isOver) => gate.SetCharacterCoolDownHint(info.Char, !isOver,
                isOver ? 0 : (info.InTime / gate.activeTime).ToFloat), info, isOver);
            if (isOver) TransferCharacter(info.Char);
        }
    }

    public override void OnEnter(Character character)
    {
        if (timeInfoList.Find(info => info.Char == character) is { } known) known.InTime = VFixedPoint.Zero;
        else timeInfoList.Add(new CharacterTimeInfo(character));
        if (character.IsMainChar) this.CallSafely(static gate => gate.ShowEntered());
    }

    public override void OnExit(Character character)
    {
        int place = timeInfoList.FindIndex(info => info.Char == character);
        if (place >= 0) timeInfoList.RemoveAt(place);
        this.CallSafely(static (gate, leaving) => gate.ShowLeft(leaving), character);
    }

    public void TransferCharacter(Character? character)
    {
        if (character is null) return;
        VInt3 target;
        if (campIndexMap.TryGetValue(character.Camp, out int index) && (uint)index < (uint)transferPosList.Count)
        {
            target = transferPosList[index];
            MoveTo(character, target);
        }
        else target = RoundRandomSetPosition(character);
        BattleEvents.InBattleSurvivalCharacterTeleported.Trigger(character, target);
        if (character.IsMainChar) BattleEvents.InBattleSurvivalMainCharacterTeleported.Trigger(character, target);
    }

    /// <summary>Draws the target of the character's camp.</summary>
    public VInt3 RoundRandomSetPosition(Character character)
    {
        int index = GetRoundRandomPosIndex();
        if ((uint)index >= (uint)transferPosList.Count) return VInt3.zero;
        MoveTo(character, transferPosList[index]);
        campIndexMap[character.Camp] = index;
        return transferPosList[index];
    }

    /// <summary>Each comes once before any comes again; -1 when there is none.</summary>
    public int GetRoundRandomPosIndex()
    {
        if (randomBackupList.Count == 0) RefillRandomBackupList();
        if (randomBackupList.Count == 0)
        {
            MDebug.LogError("Random Backup List Can Not Empty!!");
            return -1;
        }
        int drawn = Engine!.RandomGenerator.Range(0, randomBackupList.Count), index = randomBackupList[drawn];
        randomBackupList.RemoveAt(drawn);
        return index;
    }

    public void RefillRandomBackupList()
    {
        randomBackupList.Clear();
        for (int i = 0; i < transferPosList.Count; i++) randomBackupList.Add(i);
    }

    void MoveTo(Character character, VInt3 target)
    {
        character.SetPosition(target);
        if (character.Alive) this.CallSafely(static (gate, place) => gate.PlayTransferEffect(place.vec3), target);
    }
}
