/*
 * Starts the cinematic that accompanies an item on the ground and warms the model pools for a map.
 * Preloading first gathers item ids from the mode, monster loot, rune points and air drops into
 * one set, then turns them into distinct model templates for ItemActor.PreLoad. Loot groups are
 * expanded recursively on the way.
 */
using System.Collections.Generic;

namespace DravGame;

// Models and cues of items.
public sealed partial class ItemMgr
{
    public CmtMgr CmtMgr { get; } = new();

    /// <summary>Plays the item's cue for as long as the item lies on the ground.</summary>
    void FireItemFx(Item item)
    {
        if (item.Info.ExistCmt > 0 && item.Actor.Live() is { } model) CmtMgr.PlayCMT(item.Info.ExistCmt, new CinematicInfo { Target = model.Object }, 0);
    }

    /// <summary>Fills the pools with one model of each kind of item that the map can bring.</summary>
    void PreLoadItems()
    {
        if (!PoolManager.PreLoadItem || MapDataHolder.Instance.Live() is not { } map) return;
        var ids = new HashSet<int>();
        if (Engine.Mode == LevelMode.IO) ids.UnionWith([(int)eItemID.BaseScoreBall1, (int)eItemID.ScoreBall_DieDrop1]);
        foreach (MonsterGenerator generator in map.MonsterGenerators)
        {
            foreach (int info in generator.InfoIds)
                if (TableLootScriptable.Get()?.GetData(TableIOMonsterLevelScriptable.Get()?.GetData(info)?.LootID ?? 0) is { } loot)
                    for (int i = 1; i <= loot.GroupAmount; i++) AddItemsOf(loot.GetGroupID(i), ids);
        }
        foreach (RunesGenerator point in map.RunesGenerators) ids.UnionWith(point.KnownItems);
        foreach (AirDropEventData drop in map.AirDropEvents)
            foreach (eItemID id in drop.AirDropContents) ids.Add((int)id);

        var models = new HashSet<string>();
        // Different items can share a template, so Add returns false for a repeat and the pool is
        // requested once; ids without a table row are skipped.
        foreach (int id in ids)
            if (TableItemInBattleScriptable.Get()?.GetData(id) is { } row && models.Add(row.ModelTemplate)) ItemActor.PreLoad(row.ModelTemplate, 1);
    }

    static void AddItemsOf(int groupId, HashSet<int> ids)
    {
        if (TableLootGroupScriptable.Get()?.GetData(groupId) is not { } group) return;
        for (int i = 1; i <= group.ItemAmount; i++)
        {
            // Entries of an OfGroups group are group ids, not item ids, so they are expanded until
            // items remain. Nesting must be free of cycles, since ids records items and not
            // visited groups.
            if (group.GroupType == TableLootGroup.OfGroups) AddItemsOf(group.GetItemID(i), ids);
            else ids.Add(group.GetItemID(i));
        }
    }
}
