using Engine.Visuals;

namespace DravGame;

/// <summary>Told on a model when the character is known that it belongs to.</summary>
public interface ILogicCharHandler
{
    void OnLogicCharInitComplete(Character c);
}

/// <summary>
/// The body that players see. It comes from a pool, follows its character once a rendered frame and never changes
/// anything in the match.
/// </summary>
public partial class CharacterActor : PoolCtrl
{
    readonly TimerMgr _timerMgr = new();
    Character? m_kOwner;
    CharacterArtInterface? _artInterface;
    Drawable? unitRenderer;
    FOWRevealer? _revealer;
    Vec2 _fowRange;

    /// <summary>The model still has to be shown or hidden as the flags below say.</summary>
    bool _visibleFreshFlag = true;

    bool _hid, _isVisible = true;

    /// <summary>Whatever the rules of sight say.</summary>
    public bool Hid
    {
        get => _hid;
        set
        {
            _visibleFreshFlag |= _hid != value;
            _hid = value;
        }
    }

    /// <summary>By the rules of sight.</summary>
    public bool IsVisible
    {
        get => _isVisible;
        set
        {
            _visibleFreshFlag |= _isVisible != value;
            _isVisible = value;
        }
    }

    /// <summary>Some camera draws it.</summary>
    public bool IsRendering { get; set; }

    CharacterArtInterface? Art => _artInterface = _artInterface.Live() ?? Object.Get<CharacterArtInterface>();

    public Character? GetCharacter() => m_kOwner;

    public void OnInitSuccess(Character _kCharacter)
    {
        m_kOwner = _kCharacter;
        foreach (var handler in Object.All<ILogicCharHandler>()) handler.OnLogicCharInitComplete(_kCharacter);
        if (!_kCharacter.Info.IsUsingFOW) return;
        _revealer = Object.Get<FOWRevealer>() ?? Object.Add<FOWRevealer>();
        _revealer.IsEnabled = false;
    }

    public new void Destroy() => Release();

    /// <summary>A new model stays hidden until its character's rules of sight show it.</summary>
    public override void OnFirstFrame()
    {
        ResetUnitRenderer();
        IsVisible = false;
        UpdateVisible();
    }

    public void ResetUnitRenderer()
    {
        unitRenderer = (Drawable?)Object.Below<FigureView>() ?? Object.Below<MeshView>();
        IsRendering = unitRenderer?.IsSeen == true;
    }

    public override void OnFrame()
    {
        IsRendering = unitRenderer.Live()?.IsSeen == true;
        if (m_kOwner is not { Engine: { State: BattleEngine.EState.Ready or BattleEngine.EState.Running } engine } owner) return;
        if (owner.IsSleep && owner.Alive && owner.PlayerIndex != engine.GetFocusedCharacter()?.PlayerIndex) IsVisible = false;
        else UpdatePerformance(Clock.FrameTime);
        UpdateVisible();
    }

    /// <summary>The character's components turn, move, animate and show the model, in this order.</summary>
    public virtual void UpdatePerformance(float dt)
    {
        if (m_kOwner is not { } owner) return;
        owner.FaceDirComp.AffectActor(this, dt);
        owner.SkillComp.AffectActor(this, dt);
        owner.MoveComp.AffectActor(this, dt);
        owner.FacadeComp.AffectActor(this, dt);
        owner.HudComp.AffectActor(this, dt);
    }

    public override void OnLateFrame()
    {
        if (m_kOwner is not { Engine: { } engine } owner || engine.GetFocusedCharacter() is not { } focused)
        {
            ShowRoof();
            return;
        }
        HidRoof(focused);
        _timerMgr.OnUpdate(Clock.FrameTime);
        if (_revealer.Live() is not { } revealer) return;
        revealer.IsEnabled = focused.Camp == owner.Camp || engine.Type == LevelType.Watching;
        if (revealer.IsEnabled && owner.IsMainChar) revealer.SetMainRevealer();
    }

    public override void OnDisabled() => ShowRoof();

    public void UpdateVisible()
    {
        if (!_visibleFreshFlag) return;
        if (Art is not { } art)
        {
            MDebug.LogError("m_kArtInterface == null!! CharacterId: " + m_kOwner?.CharacterID);
            return;
        }
        art.SetVisible(IsVisible && !Hid);
        _visibleFreshFlag = false;
    }

    public SceneObject? GetHangPoint(eHangPoint _eType, int _iIndex)
    {
        if (Art is { } art) return art.GetHangPoint(_eType, _iIndex).Object;
        MDebug.LogError("m_kArtInterface == null");
        return null;
    }

    public void SetFOWRange(float range)
    {
        _fowRange = new Vec2(_fowRange.X, range);
        if (_revealer.Live() is { } revealer) revealer.range = new Vec2(0, range);
    }

    public void SetFOWHeight(float height)
    {
        if (_revealer.Live() is { } revealer) revealer.height = height;
    }

    /// <summary>Takes the place of those that would begin no earlier.</summary>
    public void AddTimer(Timer kTimer)
    {
        _timerMgr.Clear(kTimer.GetTriggerTime());
        _timerMgr.AddTimer(kTimer);
    }

    /// <summary>Makes the body glow.</summary>
    public void SetShaderEmissionMultiplier(float _fPara) => m_kOwner?.FacadeComp.SetShaderEmissionMultiplier(_fPara);
}
