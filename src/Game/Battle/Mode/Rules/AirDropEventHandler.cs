using System.Collections.Generic;

namespace DravGame;

/// <summary>Drops crates at the times that the map lists. A place where a crate still lies gets no new one.</summary>
public sealed partial class AirDropEventHandler : GameLogicBase
{
    /// <summary>
    /// Number of the first landing place whose name does not end in a digit. All others are numbered by that digit, and places with the same digit count as
    /// one.
    /// </summary>
    const int FirstWithoutDigit = 10;

    static readonly VFixedPoint fallTime = VFixedPoint.Create(5);

    /// <summary>Air drops that are still to come.</summary>
    readonly List<AirDropEventData> airDropEvents = [];

    /// <summary>The latest crate at each landing place, by the number of the place.</summary>
    readonly Dictionary<int, ItemAirDropGenerater> AreaToGeneratorList = [];

    VFixedPoint time;

    public AirDropEventHandler(BattleEngine engine)
    {
        Engine = engine;
        if (MapDataHolder.Instance.Live() is not { } map) return;
        airDropEvents.AddRange(map.AirDropEvents);
        int next = FirstWithoutDigit;
        foreach (AirDropEventData drop in airDropEvents)
        {
            foreach (AirDropArea area in drop.DropAreas)
                area.ID = area.Area.Live()?.Object.Name is [.., >= '0' and <= '9' and char digit] ? digit - '0' : next++;
        }
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        time += dt;
        for (int i = airDropEvents.Count - 1; i >= 0; i--)
        {
            AirDropEventData next = airDropEvents[i];
            if (next.IsTrigger && time < next.TriggerTime) continue;
            if (next.IsTrigger) HandleAirDropEvent(i);
            airDropEvents.RemoveAt(i);
        }
    }

    void HandleAirDropEvent(int index)
    {
        AirDropEventData drop = airDropEvents[index];
        if (drop.DropAreas.Count == 0) MDebug.LogError("DropAreas is empty!");
        bool isAnythingComing = false;
        foreach (AirDropArea area in drop.DropAreas)
        {
            if (area.Area.Live() is not { } place || AreaToGeneratorList.TryGetValue(area.ID, out var last) && !last.IsItemDie()) continue;
            if (drop.AirDropContents.Count == 0)
            {
                MDebug.LogError($"AirDropContents is empty in event {index}!");
                continue;
            }
            eItemID item = drop.AirDropContents[Engine.RandomGenerator.Range(0, drop.AirDropContents.Count)];
            var crate = new ItemAirDropGenerater(Engine, item, fallTime, new VInt3(place.Position));
            Engine.ItemMgr.AddItemGenerater(crate);
            AreaToGeneratorList[area.ID] = crate;
            Engine.Stats?.OnAirAreaMakeNewItem(area.ID);
            isAnythingComing = true;
        }
        if (isAnythingComing) this.CallSafely(static (rule, tip) => rule.Announce(tip), drop.AirDropTextTip);
    }
}
