/*
 * Rebuilds the loaded content each time the procedure begins. It unloads the bundles it opened
 * last time, loads those marked MUST_FIRST_LOADED, fills the tables, and only then starts the
 * scripts and the modules that follow. OnLoadFinish fills the tables again after a successful
 * load.
 */
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame.Framework;
using Engine.Content;
using Kessbar;
using Ostra.CSV;

namespace DravGame;

/// <summary>
/// Loads the tables and the scripts, again after each update. The scripts start the next procedure when they are ready.
/// </summary>
public sealed class ProcInitialize() : Proc(E_ProcType.PROC_INITIALIZE)
{
    const string Generator = "GlobalGenerator";

    /// <summary>
    /// Holds only bundles that were opened here. Those that ResManager already contained are left
    /// out, so the next Begin does not unload them.
    /// </summary>
    readonly List<Bundle> bundles = [];

    public override void Begin()
    {
        MDebug.Log("ProcInitialize:" + Clock.RealTime);
        foreach (Bundle bundle in bundles) bundle.Unload(true);
        bundles.Clear();
        // The copy made by ToArray allows records to be added or removed during loading, which
        // would otherwise break the loop.
        foreach (AssetData first in AssetDataManager.Instance.GetDatasByWhenLoad(EResWhenLoad.MUST_FIRST_LOADED).ToArray())
            if (!ResManager.Instance.isContains(first.name) && RM.Instance.GetResource(first.name) is Bundle bundle) bundles.Add(bundle);
        PreloadTables();
        StartScripts();
        GeniusMgr.Instance.LoadConfig();
        SkillRows.Reinit();
        PoolManager.Instance.Init();
        LoginController.MemoryCheck();
    }

    public override void End() => CSVExtension.DoMapped();

    /// <summary>Called when all assets that must be loaded first are there.</summary>
    public void OnLoadFinish(bool success, string name)
    {
        if (success) PreloadTables();
        else MDebug.LogError("Load all tasks failed");
    }

    static void PreloadTables()
    {
        ClientDataBaseManager tables = ClientDataBaseManager.Get();
        tables.Clear();
        StringMgr.Reload();
        foreach (TablePreloadCsv row in TablePreloadCsvScriptable.Get()?.GetAllData().Values.ToArray() ?? []) tables.GetOrCreateTable(row.name);
    }

    static void StartScripts()
    {
        // An existing generator object shows that the scripts were started before, so the manager
        // is initialized again instead of adding a second generator.
        if (World.Find(Generator) is null) new SceneObject(Generator).Add<GlobalGenerator>();
        else World.Find(AppFacade.ManagerObject)?.Get<GameManager>()?.Init();
    }
}
