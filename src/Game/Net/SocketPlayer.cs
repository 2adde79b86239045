using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

public enum ENMATCHStatus { NONEMATCH, SINGLEMATCH, TEAMMATCH }

/// <summary>The signed-in player. Data of a hero are stored under the low eight bits of the hero's id.</summary>
public sealed partial class SocketPlayer(long id, string name, int facelook, int level, int exp, int praiseCount,
    int gold, int diamond, int ticket, long mask, int stage, int tag, int rankLevel, int testMode)
{
    /// <summary>Id of the hero that a new player has before choosing one.</summary>
    public const int FirstHero = 1;

    public long playerID = id;
    public string playerName = name;
    public int facelook = facelook;
    public int score;
    public int level = level;
    public int exp = exp;
    public int gold = gold;
    public int diamond = diamond;
    public int ticket = ticket;
    public int ioScore;
    public int praise_count = praiseCount;
    public bool match_confirm;
    public bool is_fisher; // new to the game
    public int testMode = testMode;
    public int skillDegree;
    public long mask = mask;
    public int stage = stage; // of the tutorial
    public int tag = tag;
    public int rankLevel = rankLevel;
    public ENMATCHStatus MatchStatus;
    public List<byte> character_list = new(); // in the order in which they came
    public List<int> forbidCharacter_list = new(); // in the current choice of heroes
    public List<int> facelook_list = new();
    public Dictionary<byte, CharacterGrowthAttribute> CharacterGrowthInfo = new();
    public Dictionary<byte, int> characterSkinDic = new(); // bit sets
    public Dictionary<byte, BattleLog> PlayerBattleLog = new(); // by kind of match; 0 holds the totals
    public int faction;
    public int slot = -1;
    public bool lockHero;
    public int heroID = FirstHero;

    /// <summary>True for a player who has not signed in, and therefore has no lobby.</summary>
    public bool IsGuest { get; init; }

    /// <summary>The last step of the tutorial that the client has reported; 0 for none. The stage itself changes when the server answers.</summary>
    internal int ReportedStage { get; set; }

    public int exp_limit => MiscValues.Get(MiscValueType.RemainPlayerExpWeek, 0);
    public int gold_limit => MiscValues.Get(MiscValueType.RemainPlayerGoldWeek, 0);
    public int lastUseHero => MiscValues.Get(MiscValueType.LastChosenHeroId, 0);

    /// <summary>After a reconnection, copies the data that only this client has from the player object that this one replaces.</summary>
    internal void GoOn(SocketPlayer before)
    {
        (faction, slot, heroID, lockHero) = (before.faction, before.slot, before.heroID, before.lockHero);
        // The result of a ranked match still has to show the step to the new rank. The server sends that rank again when the player leaves the result.
        rankLevel = before.rankLevel;
        (PlayerBattleLog, facelook_list, forbidCharacter_list) = (before.PlayerBattleLog, before.facelook_list, before.forbidCharacter_list);
        // The last report may have been lost with the connection. The steps of the guide through the lobby are reported only at its end.
        if (before.ReportedStage > stage) DravNetworkManager.Instance.SetServerTeachingStep(before.ReportedStage);
        stage = Math.Max(stage, Math.Max(before.stage, before.ReportedStage));
    }

    /// <summary>
    /// Returns one of the flags that the server stores for the player, by its number from 1 to 32. Number 32 also stands for all higher bits of the stored
    /// value.
    /// </summary>
    public bool GetMask(int emask) => (mask & 1 << (emask - 1)) != 0;

    public int GetHeroCount() => CharacterGrowthInfo.Values.Count(hero => hero.EffectiveTime == 0);
    public bool HaveCharacterById(int charId) => character_list.Contains((byte)charId) && Growth(charId) is { EffectiveTime: not -2 };
    public bool isEffectiveHero(int charId) => Growth(charId) is { isEffective: true };
    public bool isRealHave(int charId) => Growth(charId) is { EffectiveTime: 0 };

    public bool HaveSkinByID(int skinID, int heroID) =>
        HaveCharacterById(heroID) && Growth(heroID)!.skinList.Exists(skin => skin.skinID == skinID && skin.effective_time == 0);

    /// <summary>Counts the skins that the player has gained. The first skin of each hero does not count.</summary>
    public int GetSkinCount() => CharacterGrowthInfo.Values.Sum(hero => hero.skinList.Count > 1 ? hero.skinList.Count - 1 : 0);

    public int GetCurSkinIDByCharID(int charID) => Growth(charID)?.UseSkinID ?? -1;

    public bool IsOwnSkin(int charId, int skinId) => (SkinsOf(charId) & 1 << skinId) != 0;
    public void AddCharacterSkin(int charId, int skinId) => characterSkinDic[(byte)charId] = SkinsOf(charId) | 1 << skinId;

    public bool IsOwnFacelook(int id) => facelook_list.Contains(id);
    public void AddFacelook(int id) => facelook_list.Add(id);

    int SkinsOf(int charId) => characterSkinDic.GetValueOrDefault((byte)charId);
    public CharacterGrowthAttribute? Growth(int charId) => CharacterGrowthInfo.GetValueOrDefault((byte)charId);
}
