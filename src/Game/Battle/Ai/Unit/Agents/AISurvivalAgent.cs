using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Agent of computer heroes in survival matches. They leave the starting hall by a gate, stay ahead of the shrinking circle, collect useful items, heal
/// themselves and revive teammates.
/// </summary>
public sealed class AISurvivalAgent : AIAgent
{
    public enum UseItemPurpose { Injure, Search, Enhance }

    /// <summary>Character id of chests that fall from the sky.</summary>
    public const int Chest = 10069;

    const int FirstStoneSlot = 3, LastStoneSlot = 8, TransferWait = 30, NoSlot = -1;

    /// <summary>Squared distance, in units of the world, within which a hero goes to revive a teammate.</summary>
    static readonly VFixedPoint helpRange = VFixedPoint.Create(900);

    /// <summary>Squared distance, in units of the world, from which a hero can revive a teammate.</summary>
    static readonly VFixedPoint helpReach = VFixedPoint.Create(16);

    /// <summary>Squared distance, in units of the world, within which a hero goes to a chest that has fallen from the sky.</summary>
    static readonly VFixedPoint chestRange = VFixedPoint.Create(900);

    /// <summary>Distance, in units of the world, at which a hero stops before a chest that has fallen from the sky.</summary>
    static readonly VFixedPoint chestDistance = VFixedPoint.Create(4);

    /// <summary>Distance, in units of the world, from the leader of a team within which the others walk about.</summary>
    static readonly VFixedPoint besideLeader = VFixedPoint.Create(5);

    /// <summary>Squared distance, in units of the world, from which a hero goes after the leader of its team.</summary>
    static readonly VFixedPoint followRange = VFixedPoint.Create(144);

    /// <summary>
    /// Squared distance, in units of the world, from the leader of a team within which the others gather items. Smaller than <see cref="followRange"/>, since
    /// heroes run a little past an item before they stop.
    /// </summary>
    static readonly VFixedPoint gatherRange = VFixedPoint.Create(121);

    /// <summary>Seconds left in the starting hall below which a hero neither tries another gate nor waits for a player of its team.</summary>
    static readonly VFixedPoint reGetTransTimeMin = VFixedPoint.Create(18);

    /// <summary>
    /// Seconds left in the starting hall above which a hero always tries another gate. From <see cref="reGetTransTimeMin"/> up to here, chance decides.
    /// </summary>
    static readonly VFixedPoint reGetTransTimeMax = VFixedPoint.Create(30);

    readonly SurvivalMode? mode;
    readonly SurvivalCircle? circle;
    readonly List<Item> itemBackupList = [];
    Item? itemToGet;

    /// <summary>Item that the hero has given up, since it could not reach it.</summary>
    Item? itemOutOfReach;

    Character? fallenMate;
    int itemSkillId, buffId, runCircleDelayModulus = 50, searchItemRadiusModulus = 50;

    /// <summary>True when the hero has left the starting hall.</summary>
    public bool HaveTransfer;

    // Whether the hero is in the current safe circle, whether it is in the next one, and whether the circle shrinks. Updated only when the tree calls
    // GetCircleInfo.
    public bool InCurrentCircle = true, InNextCircle = true, CircleReducing = true;

    public AISurvivalAgent(string aiName, Character puppet) : base(aiName, puppet)
    {
        mode = Engine.MapScript as SurvivalMode;
        circle = MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle);
    }

    public override void OnInit(int level)
    {
        base.OnInit(level);
        if (TableAILevelScriptable.Get()?.GetData(level) is not { } row) return;
        (buffId, runCircleDelayModulus, searchItemRadiusModulus) = (row.BuffID, row.WaitDuration, row.PickupRadius);
        OnRevive();
    }

    public override void OnRevive() => Engine.BuffMgr.AddBuff(null, Puppet, buffId, 0, false);

    public override void Destroy()
    {
        base.Destroy();
        RemoveBuff(buffId);
    }

    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitSurvivalHero(this, Puppet);

    /// <summary>
    /// Returns a point beside a near chest that the hero would attack, or else a random point near the leader of its team. Heroes without a leader, or with one
    /// in danger, get a random point inside the safe circle, or inside the next one while the circle shrinks.
    /// </summary>
    public override VInt3 GetPatrolPos()
    {
        if (circle is null) return base.GetPatrolPos();
        var (centre, radius) = CircleToCome(circle);
        foreach (Character monster in Engine.GetCharacters(CharacterType.Monster))
        {
            if (monster.CharacterID == Chest && FMath.IsPointInCircle(monster.Position, centre, radius)
                && monster.Position.XZSqrDistance(Puppet.Position) < chestRange && AttackUnit.IsDareToOffence(monster))
                return BlockSmarter.GetWalkablePosNearby(monster.Position + (Puppet.Position - monster.Position).NormalizeXZ() * chestDistance);
        }
        if (Leader() is { } leader && FMath.IsPointInCircle(leader.Position, centre, radius)) (centre, radius) = (leader.Position, besideLeader);
        VInt3 point = FMath.GetRandomPointInCircle(Engine, centre, radius);
        return MapRange.Contains(new Vec2(point.x.ToFloat, point.z.ToFloat)) ? BlockSmarter.GetWalkablePosNearby(point) : base.GetPatrolPos();
    }

    /// <summary>True for a hero who has no leader to follow, or is near the leader.</summary>
    public bool IsWithTeam() => Leader() is not { } leader || leader.Position.XZSqrDistance(Puppet.Position) < followRange;

    public void GetTransferInfo() => HaveTransfer |= mode?.CheckPosInGentleSquare(Puppet.Position.vec3) != true;

    /// <summary>True while a player of the team is still in the starting hall, and there is time to let the player choose the gate for all.</summary>
    public bool IsPlayerChoosingGate() => mode?.GentleSquareLeftTime() > reGetTransTimeMin
        && Leader() is { IsHangUpAI: false } player && mode.CheckPosInGentleSquare(player.Position.vec3);

    /// <summary>Returns the position of the gate by which the hero leaves the starting hall. All heroes of a team take the same gate.</summary>
    public VInt3 GetTransferGatePos() =>
        mode is null ? VInt3.zero : Puppet.IsExistTeam() ? mode.GetTransferGatePos(Puppet.Camp) : mode.GetRandomTransferGatePos();

    /// <summary>Waits for the hero to leave the starting hall. Fails at intervals while enough time is left, so that the hero walks to a gate again.</summary>
    public TreeStatus WaitTransfer()
    {
        if (HaveTransfer) return TreeStatus.Success;
        if (WaitUnit.Wait(AIWaitUnit.WaitEvent.ReGetTransfer, TransferWait) == TreeStatus.Running) return TreeStatus.Running;
        VFixedPoint left = mode?.GentleSquareLeftTime() ?? VFixedPoint.Zero;
        return left > Engine.RandomGenerator.Range(reGetTransTimeMin, reGetTransTimeMax) ? TreeStatus.Failure : TreeStatus.Running;
    }

    public TreeStatus GetCircleInfo(int waitFrame)
    {
        TreeStatus status = WaitUnit.Wait(AIWaitUnit.WaitEvent.CircleInfo, waitFrame);
        if (status != TreeStatus.Success) return status;
        CircleReducing = circle?.SubStage == 1;
        InCurrentCircle = circle is null || FMath.IsPointInCircle(Puppet.Position, circle.Centre, circle.Radius);
        InNextCircle = circle is null || FMath.IsPointInCircle(Puppet.Position, circle.NextCentre, circle.NextRadius);
        return status;
    }

    /// <summary>
    /// Returns a random point on the second half of the way to the centre of the safe circle, or of the next one while the circle shrinks. The hero gives up the
    /// item for which it left the circle.
    /// </summary>
    public VInt3 GetRunCircleSafePos()
    {
        GiveUpItem();
        if (circle is null) return Puppet.Position;
        VFixedPoint way = Engine.RandomGenerator.Range(VFixedPoint.Half, VFixedPoint.One);
        return BlockSmarter.GetArrayPtInMapRange(VInt3.Lerp(Puppet.Position, CircleReducing ? circle.NextCentre : circle.Centre, way));
    }

    /// <summary>True when the safe circle has been shrinking for so long that the hero must walk to the next one. Also true while no circle shrinks.</summary>
    public bool IsDelayRunCircleFinish()
    {
        if (circle is not { SubStage: 1 }) return true;
        return circle.SubStageContinuedTime > (circle.SubStageContinuedTime + circle.SubStageLeftTime) * runCircleDelayModulus / 100;
    }

    public bool IsDown() => Puppet.IsDying;

    /// <summary>
    /// Finds the nearest downed teammate who is inside the safe circle, can be reached and gets no help yet. False when there is none. The one found before
    /// counts as within range and at half the distance: the way round a wall may lead away at first, and the hero would turn back again and again.
    /// </summary>
    public bool FindFallenMate()
    {
        Character? known = fallenMate;
        fallenMate = null;
        if (circle is null || Engine.GetCharactersByCamp(Puppet.Camp) is not { } team) return false;
        VFixedPoint nearest = helpRange;
        for (int i = 0; i < team.Count; i++)
        {
            if (team[i].DyingComp is not { AwaitsHelp: true } || mode?.CanReach(Puppet, team[i]) == false) continue;
            if (!FMath.IsPointInCircle(team[i].Position, circle.Centre, circle.Radius)) continue;
            VFixedPoint distance = team[i].Position.XZSqrDistance(Puppet.Position);
            if (team[i] == known) distance = FMath.Min(distance, helpRange) / 4;
            if (distance < nearest) (fallenMate, nearest) = (team[i], distance);
        }
        return fallenMate is not null;
    }

    public VInt3 GetFallenMatePos() => fallenMate?.Position ?? VInt3.zero;
    public bool IsHelpingUp() => Puppet.IsRevivingTeamPlayer;

    public bool HelpUp() => fallenMate is { } mate && mate.Position.XZSqrDistance(Puppet.Position) < helpReach
        && BattleUtilities.StartHelpingUp(Engine, Puppet.PlayerIndex, mate.PlayerIndex);

    public TreeStatus CheckHelping() => Puppet.IsRevivingTeamPlayer ? TreeStatus.Running : TreeStatus.Success;

    public TreeStatus GetItemInfo(int waitFrame, int radius)
    {
        TreeStatus status = WaitUnit.Wait(AIWaitUnit.WaitEvent.ItemInfo, waitFrame);
        if (status != TreeStatus.Success || CheckItemNeed(itemToGet)) return status;
        itemToGet = null;
        if (HaveTransfer) SearchItem(radius);
        return status;
    }

    public TreeStatus IsHaveTargetItem()
    {
        if (CheckItemNeed(itemToGet)) return TreeStatus.Success;
        itemToGet = null;
        return TreeStatus.Failure;
    }

    /// <summary>Makes the hero look for another item than the one that it wants now.</summary>
    public void GiveUpItem() => (itemOutOfReach, itemToGet) = (itemToGet ?? itemOutOfReach, null);

    public bool IsOutOfBattle() => Puppet.IsOutOfBattle;
    public VInt3 GetItemPos() => itemToGet?.Pos ?? VInt3.zero;
    public bool StartPickItem() => BattleUtilities.StartPickupItem(Engine, Puppet.PlayerIndex, itemToGet);
    public TreeStatus CheckPicking() => Puppet.IsPickingItem ? TreeStatus.Running : TreeStatus.Success;

    public bool IsHaveItemFor(UseItemPurpose purpose) => GetItemFor(purpose) != NoSlot;

    /// <summary>Uses an item. Fails when there is none, or no longer; runs while the hero cannot use it yet.</summary>
    public TreeStatus UseItemFor(UseItemPurpose purpose)
    {
        itemSkillId = 0;
        int slot = GetItemFor(purpose);
        if (slot == NoSlot || Puppet.GetBag() is not { } bag) return TreeStatus.Failure;
        int skillId = bag.GetItem(slot)?.Info.SkillID ?? 0;
        if (!BattleUtilities.UseItem(Engine, Puppet.PlayerIndex, slot)) return TreeStatus.Running;
        itemSkillId = skillId;
        return TreeStatus.Success;
    }

    public TreeStatus WaitItemUse()
    {
        if (Puppet.GetSkillByID(itemSkillId) is not { Skill: { } cast, Animation: { } animation }) return TreeStatus.Success;
        return cast.Script.AttackTimeElapsed < animation.CrippledTime ? TreeStatus.Running : TreeStatus.Success;
    }

    /// <summary>
    /// Returns the team-mate whom the hero follows: a player, or else the first hero of the team. Null for the leader itself, and for a hero who fights alone or
    /// waits for the others to leave the starting hall.
    /// </summary>
    Character? Leader()
    {
        if (Engine.GetCharactersByCamp(Puppet.Camp) is not { } team) return null;
        Character leader = Puppet;
        for (int i = 0; i < team.Count; i++)
        {
            if (team[i] is not { Type: CharacterType.Player, Alive: true, IsDying: false } mate || mode?.CanReach(Puppet, mate) == false) continue;
            if (!mate.IsHangUpAI) return mate;
            if (mate.PlayerIndex < leader.PlayerIndex) leader = mate;
        }
        return leader == Puppet ? null : leader;
    }

    void SearchItem(int radius)
    {
        itemBackupList.Clear();
        BlockList blocks = BlockSmarter.GetNeighborBlockWithItem(Puppet.Position, radius * searchItemRadiusModulus / 100);
        for (int i = 0; i < blocks.Count; i++)
        {
            foreach (Item item in blocks[i].CurrentItems)
            {
                if (item != itemOutOfReach && CheckItemNeed(item)) itemBackupList.Add(item);
            }
        }
        if (itemBackupList.Count > 0) itemToGet = itemBackupList[Engine.RandomGenerator.Range(0, itemBackupList.Count)];
    }

    /// <summary>Returns the current safe circle, or the next one while the circle shrinks.</summary>
    static (VInt3 Centre, VFixedPoint Radius) CircleToCome(SurvivalCircle circle) =>
        circle.SubStage == 0 ? (circle.Centre, circle.Radius) : (circle.NextCentre, circle.NextRadius);

    /// <summary>True for an item that is free, lies inside the safe circle and near the leader of the team, and is no worse than what the hero wears.</summary>
    bool CheckItemNeed(Item? item)
    {
        if (circle is null) return true;
        if (!AIItemUnit.CheckItemValid(item)) return false;
        var (centre, radius) = CircleToCome(circle);
        if (!FMath.IsPointInCircle(item!.Pos, centre, radius)) return false;
        // On the way to an item farther away, the hero would turn back to the leader again and again.
        if (Leader() is { } leader && leader.Position.XZSqrDistance(item.Pos) >= gatherRange) return false;
        if (item.Info.Type != eItemType.Equip || Puppet.GetBag() is not { } bag) return true;
        for (int slot = FirstStoneSlot; slot <= LastStoneSlot; slot++)
        {
            if (bag.GetItem(slot)?.Info is { } worn && worn.Color == item.Info.Color && worn.Level > item.Info.Level) return false;
        }
        return true;
    }

    /// <summary>
    /// Returns the first slot of the hero's bag with a healing item that is ready; -1 when there is none, or when the item is wanted for another purpose.
    /// </summary>
    int GetItemFor(UseItemPurpose purpose)
    {
        if (purpose != UseItemPurpose.Injure || Puppet.GetBag() is not { } bag) return NoSlot;
        for (int slot = 0; slot < bag.Count; slot++)
        {
            if (bag.GetItem(slot) is { Info.SkillID: > 0 and var skill } item && TableSkillScriptable.Get()?.GetData(skill) is { IsForTheHurt: true }
                && mode?.GetLogicComponent<GameLogicItemSystem>()?.IsItemCooldownFinished(Puppet, item) != false) return slot;
        }
        return NoSlot;
    }
}
