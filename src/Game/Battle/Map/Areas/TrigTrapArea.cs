namespace DravGame;

/// <summary>A trap that waits for a victim, charges, gives a buff to all characters inside for a while, then rests.</summary>
public sealed class TrigTrapArea : BaseArea
{
    enum TrigState { CoolDowning, Activing, Charging, Affecting }

    /// <summary>Seconds for which the trap rests after an attack.</summary>
    public float CoolDownTime;

    /// <summary>Seconds from the first victim's arrival to the trap's attack.</summary>
    public float ActiveTime;

    /// <summary>Seconds that the trap's attack lasts.</summary>
    public float OpenTime;

    public int BuffId;

    /// <summary>Object that is visible while the trap waits for a victim.</summary>
    public SceneObject? WaitObj;

    /// <summary>Object that is visible while the trap charges.</summary>
    public SceneObject? ChargeObj;

    /// <summary>Object that is visible while the trap attacks.</summary>
    public SceneObject? ActiveObj;

    TrigState state = TrigState.Activing;
    PhaseClock rest, charge, blow;

    public bool IsCanTrig() => CharacterList.Count > 0;
    public override AreaType GetAreaType() => AreaType.TrigTrap;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        (rest, charge, blow) = (new PhaseClock(CoolDownTime, isStrict: true), new PhaseClock(ActiveTime, isStrict: true),
            new PhaseClock(OpenTime, isStrict: true));
        Show(null);
    }

    public override void Tick(VFixedPoint dt)
    {
        switch (state)
        {
            case TrigState.CoolDowning:
                Show(null);
                if (rest.Tick(dt)) state = TrigState.Activing;
                break;
            case TrigState.Activing:
                Show(WaitObj);
                if (!IsCanTrig()) break;
                state = TrigState.Charging;
                charge.Restart();
                break;
            case TrigState.Charging:
                Show(ChargeObj);
                if (!charge.Tick(dt)) break;
                state = TrigState.Affecting;
                blow.Restart();
                break;
            case TrigState.Affecting:
                Show(ActiveObj);
                Strike(dt);
                if (!blow.Tick(dt)) break;
                ForgetDead();
                state = TrigState.CoolDowning;
                rest.Restart();
                break;
        }
    }

    /// <summary>Gives a character the trap's buff, for the duration in the buff's row.</summary>
    public override void Affect(Character character, VFixedPoint dt) => character.Engine.BuffMgr.AddBuff(null, character, BuffId, 0, false);

    /// <summary>Affects the living characters inside. The buff may kill one and thereby remove others: hence the index loop.</summary>
    void Strike(VFixedPoint dt)
    {
        for (int i = 0; i < CharacterList.Count; i++)
        {
            if (CharacterList[i].Alive) Affect(CharacterList[i], dt);
        }
    }

    void Show(SceneObject? sign)
    {
        if (WaitObj.Live() is { } wait) wait.Active = wait == sign;
        if (ChargeObj.Live() is { } charging) charging.Active = charging == sign;
        if (ActiveObj.Live() is { } striking) striking.Active = striking == sign;
    }
}
