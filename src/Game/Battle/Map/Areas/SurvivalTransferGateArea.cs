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

    readonly List<VInt3> _transferPosList = [];

    /// <summary>In the order in which they came.</summary>
    readonly List<CharacterTimeInfo> _timeInfoList = [];

    /// <summary>By camp: its target.</summary>
    readonly Dictionary<int, int> _campIndexMap = [];

    /// <summary>Targets that no camp has got in this round.</summary>
    readonly List<int> _randomBackupList = [];

    VFixedPoint _startTime, _activeTime, _cdDurationTime;
    State _state;

    public override AreaType GetAreaType() => AreaType.SurvivalTransferGate;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        this.Tell(static gate => gate.PrepareLook());
    }

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        (_state, _cdDurationTime) = (State.CoolDown, VFixedPoint.Zero);
        (_startTime, _activeTime) = (VFixedPoint.Create(StartTime), VFixedPoint.Create(ActiveTime));
        _transferPosList.Clear();
        foreach (Placement? target in TransferPoses)
        {
            if (target.Live() is not null) _transferPosList.Add(new VInt3(target!.Position));
        }
        if (_transferPosList.Count == 0)
        {
            MDebug.LogError($"Area [{Name}] You must set more than one transfer position!!");
            _transferPosList.Add(new VInt3(Position));
        }
        _timeInfoList.Clear();
        _campIndexMap.Clear();
        RefillRandomBackupList();
        this.Tell(static (gate, engine) => gate.CreateHud(engine), engine);
    }

    /// <summary>Whoever came too early waits from the opening on.</summary>
    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        if (_state == State.CoolDown)
        {
            _cdDurationTime += dt;
            if (_cdDurationTime < _startTime) this.Tell(static gate => gate.ShowCoolDown(1 - (gate._cdDurationTime / gate._startTime).ToFloat));
            else
            {
                _state = State.Active;
                this.Tell(static gate => gate.ShowOpening());
            }
            return;
        }
        // Whoever has died inside does not leave it by himself.
        for (int i = _timeInfoList.Count - 1; i >= 0; i--)
        {
            if (!_timeInfoList[i].Char.Alive) OnExit(_timeInfoList[i].Char);
        }
        for (int i = 0; i < _timeInfoList.Count; i++)
        {
            CharacterTimeInfo info = _timeInfoList[i];
            info.InTime += dt;
            bool isOver = info.InTime > _activeTime;
            this.Tell(static (gate, info, isOver) => gate.SetCharacterCoolDownHint(info.Char, !isOver, isOver ? 0 : (info.InTime / gate._activeTime).ToFloat), info, isOver);
            if (isOver) TransferCharacter(info.Char);
        }
    }

    public override void OnEnter(Character character)
    {
        if (_timeInfoList.Find(info => info.Char == character) is { } known) known.InTime = VFixedPoint.Zero;
        else _timeInfoList.Add(new CharacterTimeInfo(character));
        if (character.IsMainChar) this.Tell(static gate => gate.TellEntered());
    }

    public override void OnExit(Character character)
    {
        int place = _timeInfoList.FindIndex(info => info.Char == character);
        if (place >= 0) _timeInfoList.RemoveAt(place);
        this.Tell(static (gate, leaving) => gate.SetCharacterCoolDownHint(leaving, false, 0), character);
        if (character.IsMainChar) this.Tell(static gate => gate.HighlightTip(false));
    }

    public void TransferCharacter(Character? character)
    {
        if (character is null) return;
        VInt3 target;
        if (_campIndexMap.TryGetValue(character.Camp, out int index) && (uint)index < (uint)_transferPosList.Count)
        {
            target = _transferPosList[index];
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
        if ((uint)index >= (uint)_transferPosList.Count) return VInt3.zero;
        MoveTo(character, _transferPosList[index]);
        _campIndexMap[character.Camp] = index;
        return _transferPosList[index];
    }

    /// <summary>Each comes once before any comes again; -1 when there is none.</summary>
    public int GetRoundRandomPosIndex()
    {
        if (_randomBackupList.Count == 0) RefillRandomBackupList();
        if (_randomBackupList.Count == 0)
        {
            MDebug.LogError("Random Backup List Can Not Empty!!");
            return -1;
        }
        int drawn = Engine!.RandomGenerator.Range(0, _randomBackupList.Count), index = _randomBackupList[drawn];
        _randomBackupList.RemoveAt(drawn);
        return index;
    }

    public void RefillRandomBackupList()
    {
        _randomBackupList.Clear();
        for (int i = 0; i < _transferPosList.Count; i++) _randomBackupList.Add(i);
    }

    void MoveTo(Character character, VInt3 target)
    {
        character.SetPosition(target);
        this.Tell(static (gate, place) => gate.PlayTransferEffect(place.vec3), target);
    }
}
