using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Gate out of the hall where all players start. The gate opens after a while, and takes characters who wait inside to one of its targets. Characters of one
/// camp who use the same gate arrive at the same target.
/// </summary>
public sealed partial class SurvivalTransferGateArea : BaseArea
{
    public enum State { CoolDown, Active }

    sealed class CharacterTimeInfo(Character character)
    {
        public readonly Character Char = character;

        /// <summary>Seconds that the character has spent inside the open gate.</summary>
        public VFixedPoint InTime;
    }

    /// <summary>Seconds from the start of the match until the gate opens.</summary>
    public float StartTime;

    /// <summary>Seconds that a character must stay in the open gate before the gate transfers the character.</summary>
    public float ActiveTime;

    public Placement?[] TransferPoses = [];

    readonly List<VInt3> transferPosList = [];

    /// <summary>Characters in the gate, in the order in which they came.</summary>
    readonly List<CharacterTimeInfo> timeInfoList = [];

    /// <summary>For each camp, the index of the target place that was chosen for it at random.</summary>
    readonly Dictionary<int, int> campIndexMap = [];

    /// <summary>Indices of the target places that have not been chosen yet. When none is left, all are put in again.</summary>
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

    /// <summary>
    /// Opens the gate when its waiting time since the start of the match is over, then transfers characters who have stayed inside long enough. Time spent in
    /// the closed gate does not count.
    /// </summary>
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

    /// <summary>Chooses a random target place of the gate for the character's camp, and moves the character there.</summary>
    public VInt3 RoundRandomSetPosition(Character character)
    {
        int index = GetRoundRandomPosIndex();
        if ((uint)index >= (uint)transferPosList.Count) return VInt3.zero;
        MoveTo(character, transferPosList[index]);
        campIndexMap[character.Camp] = index;
        (Engine!.MapScript as SurvivalMode)?.SetTransferGate(character.Camp, new VInt3(Position));
        return transferPosList[index];
    }

    /// <summary>Returns the index of a random target place of the gate; -1 when there is none. Every place comes once before any comes again.</summary>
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
