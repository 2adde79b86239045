namespace DravGame;

/// <summary>
/// The ring under a hero of the growth mode, whose size and colour show the hero's level. The leader of the last phase has a special
/// ring, which all players see. The ring follows the hero's model and is hidden where it would give a hidden hero away.
/// </summary>
public sealed class CharacterIOGizmo : PoolCtrl
{
    const string HaloFolder = "Prefabs/UI/eff_Halo_/";
    const int LevelHalos = 6, HerosOfAMatch = 10, HalosOfALevel = 5, NoTint = -1;
    const float Height = 0.05f;

    CharacterActor? actor;
    BattleEngine? engine;
    CharacterIOSPHalo? halo;
    int growthId = -1;

    /// <summary>True while the hero has the special ring of the leader, whatever the hero's level.</summary>
    bool isLeader;

    public static void PreLoad()
    {
        SceneObject? root = MapDataPresentation.Instance.RootHalo.Live();
        PoolManager pools = PoolManager.Instance;
        pools.CreatePool(GameConst.UIDefaultIohalo, null, HerosOfAMatch, 0, root);
        for (int i = 1; i <= LevelHalos; i++) pools.CreatePool($"{HaloFolder}eff_Halo_0{i}", null, HalosOfALevel, 0, root);
        pools.CreatePool(GameConst.Rank1stHaloPath, null, 1, 0, root);
    }

    /// <summary>Puts the ring under a hero's model. Null takes it away.</summary>
    public void SetActor(CharacterActor? actor)
    {
        this.actor = actor;
        Placement.LocalRotation = Quat.Identity;
    }

    public override void Initialize()
    {
        base.Initialize();
        (growthId, isLeader, engine) = (-1, false, null);
    }

    public override void Release()
    {
        halo.Live()?.LetGo();
        halo = null;
        base.Release();
    }

    public override void OnEnabled() => UpdateIOGizmo();

    /// <summary>Updates the ring under the hero to the hero's current level.</summary>
    public void UpdateIOGizmo()
    {
        engine ??= BattleEngine.Current;
        if (engine is null || isLeader || actor.Live()?.GetCharacter() is not { } owner) return;
        if (owner.GetIOId() is var id && id != growthId) LoadAndShowById(id);
    }

    public void SetHaloByPath(string path)
    {
        if (isLeader) return;
        isLeader = true;
        LoadAndShowByPath(path, 1, NoTint);
    }

    public void SetHaloByLevel()
    {
        if (!isLeader) return;
        isLeader = false;
        if (actor.Live()?.GetCharacter() is { } owner) LoadAndShowById(owner.GetIOId());
    }

    public void LoadAndShowById(int ioId)
    {
        halo.Live()?.PlayAnim(CharacterIOSPHalo.AnimType.Hide);
        growthId = ioId;
        if (TableIOCharGrowthScriptable.Get()?.GetData(ioId) is { } row) LoadAndShowByPath(HaloFolder + row.HaloResource, row.HaloScale.ToFloat, row.HaloColor);
        else MDebug.LogError($"ioId : {ioId} is Error!!!");
    }

    /// <summary>Replaces the ring under the hero. The previous one returns to its pool when its last clip has ended.</summary>
    public void LoadAndShowByPath(string path, float scale, int colorIndex)
    {
        halo.Live()?.PlayAnim(CharacterIOSPHalo.AnimType.Hide);
        halo = PoolManager.Instance.Create<CharacterIOSPHalo>(path, null, Vec3.Zero, Quat.Identity, MapDataPresentation.Instance.RootHalo.Live());
        if (halo is null) return;
        halo.Placement.SetParent(Placement);
        (halo.Placement.LocalPosition, halo.Placement.LocalRotation) = (Vec3.Zero, Quat.Identity);
        halo.SetScale(scale);
        halo.SetColor(colorIndex);
        halo.PlayAnim(CharacterIOSPHalo.AnimType.Show);
    }

    public override void OnLateFrame()
    {
        bool isShown = actor.Live()?.GetCharacter() is { } owner && engine?.GetFocusedCharacter() is { } viewer && IsVisible(owner, viewer);
        Placement.Position = isShown ? actor!.Placement.Position + Vec3.Up * Height : DravUIUtility.InfinityPosition3D;
    }

    /// <summary>
    /// Returns whether the viewer sees a character's ring. A viewer who is the leader sees only their own: the leader is hunted and hunts nobody.
    /// </summary>
    public bool IsVisible(Character character, Character focusCharacter)
    {
        if (character.HudComp.IoGizmo is { isLeader: true }) return true;
        if (focusCharacter.HudComp.IoGizmo is { isLeader: true }) return character.IsMainChar;
        if (!character.Alive || character.IsStatsActive(CharacterStateType.Transparent) || IsTerrainInvisible(character)) return false;
        if (focusCharacter.IsStatsActive(CharacterStateType.Blind) && character != focusCharacter) return false;
        return character.IsMainChar || character.Level > focusCharacter.Level || character.Actor.Live() is { IsRendering: true };
    }

    public bool IsTerrainInvisible(Character? c)
    {
        if (c?.FacadeComp is { } facade) return c.IsInGrass && !facade.IsInSameGrass && !c.IsMainChar;
        MDebug.LogError("Impossible Null!!");
        return false;
    }
}
