using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Plays the effect cues of one owner, such as a character, if the viewer can see them. Keeps a list of those that end together with the owner.
/// </summary>
public sealed class CmtMgr
{
    /// <summary>Range in which cues are seen, in units, for a viewer without a hero.</summary>
    const int DefaultRange = 5;

    static SceneObject? root;

    readonly List<Cinematic> cmts = [];

    static CmtMgr() => Framework.StaticState.OnReset(static () => root = null);

    /// <summary>Returns the parent object of all cues, both playing and pooled.</summary>
    public static SceneObject GetRoot() => root = root.Live() ?? ZolvUtils.GetRoot(GameConst.RootNodeCmt);

    /// <summary>Fills the pool of a cue before the cue is needed.</summary>
    public static void Preload(int id, int skinId, int count, int max)
    {
        if (id < 1) return;
        string path = BattleUtilities.GetSkinRelatedFxPath(id, skinId);
        if (path == "")
        {
            MDebug.LogError($"Cinematic Preload:{id} mismatch!");
            return;
        }
        count += (TableCMTControlScriptable.Get()?.GetData(id)?.MaxCount ?? 0) - 1;
        CreatePool(path, null, count, max);
    }

    static SceneObjectPool? CreatePool(string path, SceneObject? template, int count, int max)
    {
        if (template is null && PoolManager.Instance.GetPool(path) is null) template = CueTemplates.Find(path);
        return PoolManager.Instance.CreatePool(path, template, count, max, GetRoot());
    }

    /// <summary>Plays the cue of a table row. Returns null for an unknown id, and for a cue that is not shown, such as one too far from the viewer.</summary>
    public Cinematic? PlayCMT(int id, CinematicInfo info, int skinId)
    {
        if (id <= 0) return null;
        string path = BattleUtilities.GetSkinRelatedFxPath(id, skinId);
        if (path == "" || TableCMTControlScriptable.Get()?.GetData(id) is not { } row)
        {
            MDebug.LogError($"PlayCMT :{id} prefab mismatch!");
            return null;
        }
        return InternalPlay(row.ID, path, row.MaxCount, row.DeathDelete, row.LevelConfig, row.VisibleRange, row.TargetJudge == 1, info, null);
    }

    /// <summary>Plays a cue by the name of its template, as show rooms do.</summary>
    public Cinematic? PlayCMT(string name, CinematicInfo info, SceneObject? template = null) =>
        InternalPlay(0, name, 1, true, 0, info.SkillInfo?.Define.VisibleRange ?? VFixedPoint.Zero, false, info, template);

    /// <param name="isKept">Whether <see cref="RemoveAll"/> and <see cref="EndAll"/> end the cue. Outside a match they end every cue.</param>
    public Cinematic? InternalPlay(int id, string name, int initCount, bool isKept, int level, VFixedPoint visualRange,
        bool isSeenAtTarget, CinematicInfo info, SceneObject? template)
    {
        info.ID = id;
        if (!CheckValidity(ref info, level, ref visualRange, isSeenAtTarget)) return null;
        if (string.IsNullOrEmpty(name))
        {
            MDebug.LogError($"InternalPlay _sName null, id : {name}{id}");
            return null;
        }
        if (CreatePool(name, template, initCount, 0) is not { } pool)
        {
            MDebug.LogError("CreatePool null : " + name);
            return null;
        }
        SceneObject spawned = pool.Spawn(info.StartPos, Quat.Look(info.StartDir));
        if (spawned.Get<Cinematic>() is not { } cue)
        {
            MDebug.LogError("CMT没挂脚本");
            cue = spawned.Add<Cinematic>();
        }
        cue.SetReleaseFunc(pool.ReleaseFunction);
        if (!info.IsBattle || isKept) cmts.Add(cue);
        cue.Initialize(info, this);
        return cue;
    }

    /// <summary>Returns whether a cue is worth playing: the device is good enough, and the viewer is near and not catching up.</summary>
    public bool CheckValidity(ref CinematicInfo info, int minQualityLevelRequired, ref VFixedPoint visualRange, bool isSeenAtTarget)
    {
        info.IsBattle = BattleEngine.Current is { State: not BattleEngine.EState.End };
        if (!info.IsBattle) return true;
        BattleEngine engine = BattleEngine.Current!;
        if (!engine.RunWithScene || GameSetting.Instance.IRealRenderLevel < minQualityLevelRequired) return false;
        if (engine.GetFocusedCharacter() is not { } viewer)
        {
            visualRange = VFixedPoint.Create(DefaultRange);
            return true;
        }
        if (visualRange < VFixedPoint.Zero)
        {
            visualRange = viewer.VRange;
            return true;
        }
        if (!Lockstep.KeepsUp) return false;
        if (viewer.Actor.Live() is not { } eyes || info.Owner?.Actor.Live() is not { } actor) return true;
        if (visualRange == VFixedPoint.Zero) visualRange = viewer.VRange;
        Vec3 place = isSeenAtTarget ? info.TargetPos : actor.Placement.Position;
        float range = visualRange.ToFloat;
        return (eyes.Placement.Position - place).SquareLength <= range * range;
    }

    /// <summary>
    /// Stops keeping track of a cue. With <paramref name="forceRelease"/> the cue also ends at once, unless it has ended already and now plays for another
    /// owner.
    /// </summary>
    public void RemoveCmt(Cinematic? cue, bool forceRelease)
    {
        if (cue is null)
        {
            MDebug.LogError("RemoveCmt _kCinematic == null!");
            return;
        }
        cmts.Remove(cue);
        if (forceRelease && Plays(cue)) cue.Release();
    }

    public bool Plays(Cinematic? cue) => cue.Live()?.Player == this;

    public void RemoveAll()
    {
        for (int i = cmts.Count - 1; i >= 0; i--)
        {
            if (i >= cmts.Count) continue;
            if (cmts[i].Live() is { } cue) cue.Release();
            else MDebug.LogErrorWithTrack("RemoveAll kCmt == null!");
        }
        cmts.Clear();
    }

    /// <summary>Lets all cues of the owner fade out.</summary>
    public void EndAll()
    {
        for (int i = cmts.Count - 1; i >= 0; i--) cmts[i].Live()?.End();
        cmts.Clear();
    }

    public int GetCmtCount() => cmts.Count;
}
