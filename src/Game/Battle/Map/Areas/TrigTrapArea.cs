namespace DravGame;

/// <summary>A trap: waits for a victim, charges, gives its buff to all inside for a while, and rests.</summary>
public sealed class TrigTrapArea : BaseArea
{
    enum TrigState { CoolDowning, Activing, Charging, Affecting }

    /// <summary>Seconds: of rest, from the first victim to the blow, and of the blow.</summary>
    public float CoolDownTime, ActiveTime, OpenTime;

    public int BuffId;

    /// <summary>Seen while it waits, charges and strikes.</summary>
    public SceneObject? WaitObj, ChargeObj, ActiveObj;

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
                state = TrigState.CoolDowning;
                rest.Restart();
                break;
        }
    }

    /// <summary>Gives the buff for as long as its row says.</summary>
    public override void Affect(Character character, VFixedPoint dt) => character.Engine.BuffMgr.AddBuff(null, character, BuffId, 0, false);

    /// <summary>The buff may kill and so drive out others.</summary>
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
