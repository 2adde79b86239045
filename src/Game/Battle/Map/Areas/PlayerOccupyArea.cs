namespace DravGame;

/// <summary>
/// Base class of areas that a camp captures by being inside alone for some time, and that are then active for this camp for a while. While several camps are
/// inside, none makes progress. Monsters count like heroes.
/// </summary>
public abstract partial class PlayerOccupyArea : BaseArea
{
    enum AreaState { Idle, Occupying, Activing }

    /// <summary>Seconds for which a camp must hold the area alone to capture it.</summary>
    public float OccupyTime;

    /// <summary>Seconds for which the captured area is active for a camp.</summary>
    public float ActiveTime;

    /// <summary>Mark of the area on the small map.</summary>
    public SceneObject? Indicator;

    /// <summary>Object that is visible while the area is active.</summary>
    public SceneObject? ActiveEffect;

    AreaState state;
    VFixedPoint occupyMaxTime, occupyTime, activeTime;

    /// <summary>Camp that is capturing the area, or was the last to do so.</summary>
    public int OccupyCamp { get; private set; }

    public VFixedPoint ActiveMaxTime { get; private set; }

    /// <summary>Returns the camp that has captured the area; 0 while the area is not active.</summary>
    public int GetOccupyCamp() => state == AreaState.Activing ? OccupyCamp : 0;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        (state, OccupyCamp, occupyTime, activeTime) = (AreaState.Idle, 0, VFixedPoint.Zero, VFixedPoint.Zero);
        (occupyMaxTime, ActiveMaxTime) = (VFixedPoint.Create(OccupyTime), VFixedPoint.Create(ActiveTime));
        ShowActive(false);
        this.CallSafely(static (area, engine) => area.CreateHud(engine), engine);
        if (Indicator.Live() is { } mark) BattleEvents.InBattlePlayerOccupyAreaCreate.Trigger(this, mark);
    }

    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        switch (state)
        {
            case AreaState.Idle when CharacterList.Count > 0:
                (state, occupyTime, OccupyCamp) = (AreaState.Occupying, VFixedPoint.Zero, CharacterList[0].Camp);
                break;
            case AreaState.Occupying when CharacterList.Count == 0:
                state = AreaState.Idle;
                this.CallSafely(static area => area.ShowProgress(null));
                break;
            case AreaState.Occupying:
                Occupy(dt);
                break;
            case AreaState.Activing:
                activeTime += dt;
                if (activeTime <= ActiveMaxTime || !IsActiveReady()) break;
                state = AreaState.Idle;
                ShowActive(false);
                OnAreaDisactive();
                break;
        }
    }

    public abstract void OnAreaActive();
    public abstract void OnAreaDisactive();

    /// <summary>Whether a captured area may become inactive. Asked in every frame once the area has been active for its full time.</summary>
    public virtual bool IsActiveReady() => true;

    void Occupy(VFixedPoint dt)
    {
        if (IsHeldAlone())
        {
            int camp = CharacterList[0].Camp;
            (occupyTime, OccupyCamp) = (camp == OccupyCamp ? occupyTime + dt : VFixedPoint.Zero, camp);
        }
        if (occupyTime < occupyMaxTime)
        {
            this.CallSafely(static area => area.ShowProgress((area.occupyTime / area.occupyMaxTime).ToFloat));
            return;
        }
        (state, activeTime) = (AreaState.Activing, VFixedPoint.Zero);
        this.CallSafely(static area => area.ShowProgress(null));
        ShowActive(true);
        OnAreaActive();
    }

    bool IsHeldAlone()
    {
        for (int i = 1; i < CharacterList.Count; i++)
        {
            if (CharacterList[i].Camp != CharacterList[0].Camp) return false;
        }
        return true;
    }

    void ShowActive(bool isActive)
    {
        if (ActiveEffect.Live() is { } effect) effect.Active = isActive;
    }
}
