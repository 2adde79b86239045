namespace DravGame;

/// <summary>
/// An item on the battlefield. Most items take effect at once on a hero who stays near for a moment; others are picked up on request and go into the bag.
/// </summary>
public sealed class Item : CircleTest
{
    public enum ItemHoldStatus { Free, Holding, HoldFinish }

    const int ExperienceHint = 441;

    /// <summary>Seconds that an item takes to fly into the character who takes it.</summary>
    static readonly VFixedPoint absorbTime = VFixedPoint.Create(0.26f);

    readonly ItemMgr manager;
    readonly ItemGeneraterBase? generator;

    // The item's timers are created when they are needed: most items are taken long before they blink and disappear.
    WaitFrames? blinkTimer, absorbTimer;

    VFixedPoint lifeTime, holdTime;
    Character? holder;
    bool isBlinking, isAbsorbing;

    public Item(BattleEngine engine, TableItemInBattle row, VInt3 position, ItemMgr manager, ItemGeneraterBase? generator)
    {
        (Engine, Info, Pos) = (engine, row, position);
        (this.manager, this.generator) = (manager, generator);
        UniqueId = manager.GenerateUniqueID();
        lifeTime = row.Time;
        RemainTimes = row.TotalUseTimes;
        if (engine.RunWithScene) this.CallSafely(static item => item.Actor = ItemActor.CreateItemActor(item.Info, item.Pos.vec3));
    }

    public TableItemInBattle Info { get; }

    /// <summary>ID of the item, unique in its match and counted from 0.</summary>
    public int UniqueId { get; }

    public ItemHoldStatus HoldStatus { get; private set; }
    public bool Alive { get; private set; } = true;

    /// <summary>False while the item is still falling.</summary>
    public bool CanBeEaten { get; set; } = true;

    /// <summary>Timer that runs while the thrown item flies; null when the item does not fly.</summary>
    public WaitFrames? WaitForCmtEnd { get; set; }

    /// <summary>Number of times that the item can still be used.</summary>
    public int RemainTimes { get; set; }

    public ItemActor? Actor { get; private set; }

    public int ItemId => Info.ID;
    public bool HasUnlimiedTimes => Info.TotalUseTimes == -1;
    public eItemType GetItemType() => Info.Type;
    public int GetItemLevel() => Info.Level;
    public string GetName() => StringMgr.GetStrByID(eStringTypeEnum.BattleItem, Info.ItemNameID);
    public string GetDesc() => StringMgr.GetStrByID(eStringTypeEnum.BattleItem, Info.ItemDescriptionID);

    public void UpdateOnTick(VFixedPoint dt)
    {
        if (WaitForCmtEnd?.Update() == true) WaitForCmtEnd = null;
        lifeTime -= dt;
        if (isBlinking) (blinkTimer ??= new WaitFrames(Info.BlinkTime, Die)).Update();
        else if (lifeTime <= Info.BlinkTime) StartBlinking();
        if (isAbsorbing) (absorbTimer ??= new WaitFrames(absorbTime, Die)).Update();
        if (HoldStatus == ItemHoldStatus.Holding) Hold(dt);
        if (Alive && !isBlinking && !isAbsorbing && lifeTime <= VFixedPoint.Zero) Die();
    }

    /// <summary>Makes a character the holder of the item, in place of any earlier holder.</summary>
    public void StartHold(Character character)
    {
        ClearHolderInfo(true);
        (holder, HoldStatus) = (character, ItemHoldStatus.Holding);
    }

    public void ClearHolderInfo(bool abort)
    {
        if (holdTime != VFixedPoint.Zero && !Info.IsPickable) Actor.CallSafely(static model => model.SetCdProgress(0));
        (holdTime, HoldStatus) = (VFixedPoint.Zero, ItemHoldStatus.Free);
        Character? last = holder;
        holder = null;
        last?.FinishPickItem(abort);
    }

    /// <summary>True when a character is near enough and may take the item just by being there.</summary>
    public bool ItemTestBase(Character character) =>
        CanBeEaten && !isAbsorbing && Info.IsAbsorbed && IsInAbsorbCircle(character) && IsOfUseTo(character);

    public bool IsInAbsorbCircle(Character character)
    {
        bool isGreedy = Info.IsScoreBall && character.IsStatsActive(CharacterStateType.AbsorbBall);
        VFixedPoint reach = isGreedy ? Info.AdsorbRadius * CharacterState.IncreaseAbsorbRate : Info.AdsorbRadius;
        return GetDistanceSqrt(character) < reach * reach;
    }

    /// <summary>Returns the squared distance between the item and a character.</summary>
    public VFixedPoint GetDistanceSqrt(Character character) => (Pos - character.Position).sqrMagnitude;

    public override void PlayerTest(VFixedPoint dt)
    {
        if (HoldStatus != ItemHoldStatus.Free) return;
        foreach (Character character in Engine.GetCharacters(CharacterType.Player))
        {
            if (!ItemTestBase(character)) continue;
            StartAbsorbing(character);
            return;
        }
    }

    /// <summary>Gives the item to a character. The effect comes at once; the item disappears when it has reached the character.</summary>
    public void StartAbsorbing(Character character)
    {
        if (isAbsorbing)
        {
            MDebug.LogError("StartAbsorbing - Item shouldn't be absorbed repeatly!");
            return;
        }
        isAbsorbing = true;
        if (isBlinking) Actor.CallSafely(static model => model.StopBlinking());
        Actor.CallSafely(static (model, taker, from) => model.StartAbsorbing(taker, from.vec3), character, Pos);
        Attach(character);
    }

    /// <summary>Removes the item from the battlefield.</summary>
    public void Die()
    {
        if (!Alive) return;
        ClearHolderInfo(true);
        generator?.Remove();
        manager.RemoveItem(this);
        Release();
        Alive = false;
    }

    /// <summary>Releases only the item's model.</summary>
    public void Release()
    {
        if (Alive) Actor.CallSafely(static model => model.Release());
        Actor = null;
    }

    public void SetLifeTime(VFixedPoint seconds) => lifeTime = seconds;

    public void SetActorVisible(bool isVisible)
    {
        Actor.CallSafely(static (model, isVisible) => model.Object.Active = isVisible, isVisible);
    }

    public override string ToString() => $"TYPE:{Info.Type} SC:{Info.Score}";

    /// <summary>False for the dead, and for health packs also for heroes who are down or not hurt: the item would disappear without an effect.</summary>
    bool IsOfUseTo(Character character) =>
        character.Alive && (!Info.IsHPBag || !character.IsDying && character.CurrHP < character.MaxHP);

    void Hold(VFixedPoint dt)
    {
        Character taker = holder!;
        holdTime += dt;
        if (!IsOfUseTo(taker)) ClearHolderInfo(true);
        else if (holdTime >= Info.CaptureTime)
        {
            HoldStatus = ItemHoldStatus.HoldFinish;
            StartAbsorbing(taker);
            LockstepManager.GetLogger()?.LogItem(taker, this);
        }
        else if (!IsInAbsorbCircle(taker) || Info.IsPickable && (!taker.IsOutOfBattle || taker.PickingItem != this))
            ClearHolderInfo(true);
        else if (!Info.IsPickable) Actor.CallSafely(static (model, share) => model.SetCdProgress(share.ToFloat), holdTime / Info.CaptureTime);
    }

    void StartBlinking()
    {
        isBlinking = true;
        Actor.CallSafely(static (model, seconds) => model.StartBlinking(seconds.ToFloat), Info.BlinkTime);
    }

    void Attach(Character owner)
    {
        if (Info.IsPickable) owner.PickItem(this);
        else if (Info.BuffIDs.Length > 0)
            Engine.BuffMgr.AddBuff(null, owner, Info.BuffIDs[Engine.RandomGenerator.Range(0, Info.BuffIDs.Length)], 0, false);
        if (Info.Score > VFixedPoint.Zero)
        {
            owner.AddExp((int)Info.Score.ToInt, false);
            if (owner.IsMainChar) BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.IO_EatExp, ExperienceHint);
        }
        if (Info.IsPickable) owner.FinishPickItem(false);
    }
}
