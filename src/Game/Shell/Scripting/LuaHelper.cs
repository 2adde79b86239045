using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;

namespace Kessbar;

/// <summary>Gives scripts the services of the client, and some actions of the game.</summary>
public static partial class LuaHelper
{
    const int NotForSale = -1, Expired = -2;

    public static Type? GetType(string classname) => typeof(LuaHelper).Assembly.GetType(classname);

    public static PanelManager? GetPanelManager() => AppFacade.Instance.GetManager<PanelManager>("PanelManager");
    public static ResourceManager? GetResManager() => AppFacade.Instance.GetManager<ResourceManager>("ResourceManager");
    public static MusicManager? GetMusicManager() => MusicManager.Instance.Live();

    public static NetworkManager? GetNetManager() => AppFacade.Instance.GetManager<NetworkManager>("NetworkManager");

    /// <summary>Returns the sound service; null unless a script has added one.</summary>
    public static SoundManager? GetSoundManager() => AppFacade.Instance.GetManager<SoundManager>("SoundManager");

    public static void OnCallLuaFunc(byte[] data, Action<byte[]>? func)
    {
        func?.Invoke(data);
        MDebug.LogWarning("OnCallLuaFunc length:>>" + data.Length);
    }

    public static void OnJsonCallFunc(string data, Action<string>? func)
    {
        MDebug.LogWarning($"OnJsonCallback data:>>{data} lenght:>>{data.Length}");
        func?.Invoke(data);
    }

    /// <summary>Converts a script function to a handler for the events of a <see cref="UiEventListener"/>.</summary>
    public static UiEventListener.VoidDelegate VoidDelegate(Action<SceneObject> func) => go => func(go);

    /// <summary>Opens the choice of a hero for the training range.</summary>
    public static void ShowTrainSelectHeroScene() =>
        Lockstep.Instance.RequestOfflineBattle(static () => GameProcessManager.Instance.AttachProcess(new ProcessTrainLevel()));

    public static void SelectTrainHero(int heroID) => MessageManager.DispatchMessage(MessageLocal.TrainHeroSelect, heroID);
    public static void StartNoviceTeachingMode() => GuideModule.Instance.EnterNoviceLevel();
    public static void NotifyNoviceTeachingPanelClose() => MessageManager.DispatchMessage(MessageLocal.NoviceTeachingPanelClose);

    /// <summary>Returns the heroes that the player can choose now: those owned, or on the training range all that are for sale.</summary>
    public static List<int> GetCharacterInfos()
    {
        bool isTraining = DravNetworkManager.Instance.IsTrainLevel;
        return [.. TableCharacterScriptable.Heroes.Where(row => isTraining ? row.CommodityID != NotForSale : IsOwned(row.ID)).Select(static row => row.ID)];
    }

    static bool IsOwned(int hero) => DravNetworkManager.Instance.MainSocketPlayer is { } player
        && player.CharacterGrowthInfo.TryGetValue((byte)hero, out CharacterGrowthAttribute? growth)
        && !growth.isForbid && growth.EffectiveTime != Expired && !player.forbidCharacter_list.Contains(hero);
}
