using System;
using System.Collections.Generic;

namespace DravGame;

// The capture point of the mode: who stands there, who captures it, and who holds it.
public partial class OccupyMode
{
    /// <summary>Ids of the maps on which players score for the time that their camp spends at the capture point.</summary>
    static readonly int[] scoredMaps = [1, 2, 25, 26];

    VFixedPoint occupyProcess1, occupyProcess2;

    PresentHeroes heroes = null!;

    public Placement? occuptyArea { get; private set; }
    public VInt3 AreaPosition { get; private set; }
    public OccupyModeConfig OccupyConfig { get; private set; } = null!;
    public OccupyModeStageType Stage { get; private set; }

    /// <summary>Seconds until the capture point opens; 0 or less once it is open.</summary>
    public VFixedPoint ActiveCoolDown { get; private set; }

    /// <summary>The camps that stand at the capture point.</summary>
    public CampType CurrentCampInArea { get; private set; }

    /// <summary>The camp that holds the capture point.</summary>
    public CampType ControlCampType { get; private set; }

    /// <summary>Progress of camp 1 in capturing the capture point, from 0 to 1.</summary>
    public VFixedPoint OccupyProcess1 => occupyProcess1 / OccupyConfig.MAXOccupyProgress;
    /// <summary>Progress of camp 2 in capturing the capture point, from 0 to 1.</summary>
    public VFixedPoint OccupyProcess2 => occupyProcess2 / OccupyConfig.MAXOccupyProgress;
    /// <summary>Progress of camp 1 in controlling the captured point, from 0 to 1.</summary>
    public VFixedPoint ControlProcess1 => campControlProgress[1] / OccupyConfig.MaxControlProgress;
    /// <summary>Progress of camp 2 in controlling the captured point, from 0 to 1.</summary>
    public VFixedPoint ControlProcess2 => campControlProgress[2] / OccupyConfig.MaxControlProgress;

    protected VFixedPoint Full => OccupyConfig.MAXOccupyProgress;

    public int GetCampCount(CampType myCampType) => myCampType is CampType.Camp1 or CampType.Camp2
        ? heroes.CountOf((int)myCampType) : throw new ArgumentOutOfRangeException(nameof(myCampType));

    public List<Character> GetCampPlayersInArea(CampType campType) => heroes.Of(campType);

    public bool IsInArea(Character? player) =>
        player is { Alive: true } && OccupyConfig.SharpInfo.Holds(player.Position, AreaPosition, OccupyConfig.Placement);

    void PlacePoint(BattleEngine engine)
    {
        heroes = new PresentHeroes(engine, IsInArea);
        occuptyArea = World.Find("Map/OccupyArea")?.Placement;
        if (occuptyArea is null) MDebug.LogError($"{SceneFile} has no Map/OccupyArea, the point that both camps fight for");
        AreaPosition = occuptyArea is null ? VInt3.zero : new VInt3(occuptyArea.Position);
        if (engine.Scene.MapData?.Object.Get<OccupyModeConfig>() is { } config) OccupyConfig = config;
        else
        {
            MDebug.LogError($"{SceneFile} has no {nameof(OccupyModeConfig)} beside its MapDataHolder");
            OccupyConfig = new SceneObject("Point").Add<OccupyModeConfig>();
        }
        ActiveCoolDown = OccupyConfig.ActiveCoolDown;
        Stage = OccupyModeStageType.Active;
    }

    void TickPoint(VFixedPoint dt)
    {
        bool isOpen = Stage is OccupyModeStageType.Occupy or OccupyModeStageType.Control;
        if (isOpen) heroes.Count();
        CurrentCampInArea = isOpen ? heroes.Camps : CampType.None;
        if (isOpen) UpdateOccupyStat(dt);
        switch (Stage)
        {
            case OccupyModeStageType.Active:
                ActiveCoolDown -= dt;
                if (ActiveCoolDown <= VFixedPoint.Zero) Stage = OccupyModeStageType.Occupy;
                break;
            case OccupyModeStageType.Occupy:
                Occupy(dt);
                break;
            case OccupyModeStageType.Control when ControlCampType == CampType.Camp1:
                Control(dt, 1, 2, ref occupyProcess1, ref occupyProcess2);
                break;
            case OccupyModeStageType.Control when ControlCampType == CampType.Camp2:
                Control(dt, 2, 1, ref occupyProcess2, ref occupyProcess1);
                break;
        }
    }

    /// <summary>Updates a capture point that no camp holds. A camp first removes the progress of the other camp, then gains its own.</summary>
    void Occupy(VFixedPoint dt)
    {
        switch (CurrentCampInArea)
        {
            case CampType.None:
                occupyProcess1 = FMath.Max(VFixedPoint.Zero, occupyProcess1 - Speed(false, 0) * dt);
                occupyProcess2 = FMath.Max(VFixedPoint.Zero, occupyProcess2 - Speed(false, 0) * dt);
                break;
            case CampType.Camp1:
                HandleOccupyProgress(dt, heroes.CountOf(1), ref occupyProcess1, ref occupyProcess2);
                break;
            case CampType.Camp2:
                HandleOccupyProgress(dt, heroes.CountOf(2), ref occupyProcess2, ref occupyProcess1);
                break;
        }
        if (occupyProcess1 >= Full) TakeControl(CampType.Camp1);
        else if (occupyProcess2 >= Full) TakeControl(CampType.Camp2);
    }

    void HandleOccupyProgress(VFixedPoint dt, int count, ref VFixedPoint progress, ref VFixedPoint enemyProgress)
    {
        if (enemyProgress <= VFixedPoint.Zero) progress = FMath.Min(Full, progress + Speed(true, count) * dt);
        else enemyProgress = FMath.Max(VFixedPoint.Zero, enemyProgress - Speed(false, count) * dt);
    }

    void TakeControl(CampType camp)
    {
        ControlCampType = camp;
        (occupyProcess1, occupyProcess2) = camp == CampType.Camp1 ? (Full, VFixedPoint.Zero) : (VFixedPoint.Zero, Full);
        Stage = OccupyModeStageType.Control;
    }

    /// <summary>
    /// Updates a capture point that a camp holds. Progress moves from one camp to the other. The holder's control grows only at full progress.
    /// </summary>
    void Control(VFixedPoint dt, int holder, int other, ref VFixedPoint progress, ref VFixedPoint enemyProgress)
    {
        if (CurrentCampInArea == (CampType)holder || CurrentCampInArea == CampType.None)
            IncreaseOccupyInControl(dt, heroes.CountOf(holder), ref progress, ref enemyProgress);
        else if (CurrentCampInArea == (CampType)other)
        {
            IncreaseOccupyInControl(dt, heroes.CountOf(other), ref enemyProgress, ref progress);
            if (enemyProgress >= Full) ControlCampType = (CampType)other;
        }
        if (progress < Full) return;
        campControlProgress[holder] += OccupyConfig.GetSpeed(false, IsNormalTimeOver(), true) * dt;
        if (campControlProgress[holder] < OccupyConfig.MaxControlProgress) return;
        campControlProgress[holder] = OccupyConfig.MaxControlProgress;
        Stage = OccupyModeStageType.End;
    }

    void IncreaseOccupyInControl(VFixedPoint dt, int count, ref VFixedPoint my, ref VFixedPoint enemy)
    {
        my = FMath.Min(Full, my + OccupyConfig.OccupyIncreaseSpeedInControl * Factor(count) * dt);
        enemy = Full - my;
    }

    VFixedPoint Speed(bool isIncrease, int count) => OccupyConfig.GetSpeed(true, IsNormalTimeOver(), isIncrease) * Factor(count);

    /// <summary>Returns the factor on the speed of capture: 1 for a single hero; for more, 1 plus a share from the mode's settings for each hero.</summary>
    VFixedPoint Factor(int count) => VFixedPoint.One + OccupyConfig.CountCoefficient * (count > 1 ? count : 0);

    /// <summary>Credits all heroes of a camp with the time that the camp spends at the capture point, wherever the heroes are.</summary>
    void UpdateOccupyStat(VFixedPoint dt)
    {
        bool isScored = scoredMaps.Contains(Engine.Info.MapID);
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player))
        {
            if (Engine.Stats.GetPlayerStats(hero.PlayerIndex) is not { } player) continue;
            if (CurrentCampInArea == CampType.Both) player.BothOccupy += dt;
            else if (hero.Camp == (int)CurrentCampInArea && Stage == OccupyModeStageType.Occupy) player.OnlyOccupy += dt;
            if (isScored) player.MapScore = (int)(player.OnlyOccupy + player.BothOccupy).ToInt * 35 / 100;
        }
    }
}
