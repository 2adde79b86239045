using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

// Asks the players whom the search has found to confirm the match, to choose their heroes and to load the map.
sealed partial class LocalMatch
{
    void AskForConfirmation()
    {
        Enter(Stage.Confirm);
        Send(OpCode.REP_START_MATCH_VERIFY_TOC, Question);
    }

    start_match_verify_toc Question
    {
        get
        {
            var found = new start_match_verify_toc { map_id = Map, match_flag = Map, verify_time = ConfirmTime - (int)time };
            found.player_list.AddRange(members.Select(static member => new pb_match_player
            { player_id = member.Player.Id, name = member.Player.Name, facelook = member.Player.Record.Face, camp = member.Camp }));
            return found;
        }
    }

    void EndSearch()
    {
        Send(OpCode.REP_END_MATCH_VERIFY_TOC, new end_match_verify_toc { result = true, map_id = Map });
        AskForHeroes();
    }

    void AskForHeroes()
    {
        Enter(Stage.Choice);
        Send(OpCode.REP_START_CHOOSE_CHARACTER_TOC, Choice);
    }

    start_choose_character_toc Choice
    {
        get
        {
            var choice = new start_choose_character_toc { map_id = Map, surplus_time = ChoiceTime - (int)time };
            choice.players.AddRange(members.Select(static member =>
                new pb_choose_character_player
                { player_id = member.Player.Id, name = member.Player.Name, facelook = member.Player.Record.Face, camp = member.Camp }));
            return choice;
        }
    }

    void Choose(Member member, choose_character_tos wish)
    {
        if (!LocalPlayer.Heroes.Contains(wish.character_id)) return;
        (member.Hero, member.Sheet, member.IsDone) = (wish.character_id, wish.character_talent_index, wish.is_lock);
        Send(OpCode.REP_CHOOSE_CHARACTER_TOC, PickOf(member));
    }

    static choose_character_toc PickOf(Member member) => new()
    {
        player_id = member.Player.Id,
        character_id = member.Hero,
        character_talent_index = member.Sheet,
        is_lock = member.IsDone,
        character_skin_id = HeroDesk.SkinOf(member.Player.Record, member.Hero),
    };

    void AskToLoad()
    {
        Enter(Stage.Loading);
        SeatPlayers();
        Send(OpCode.REP_START_BATTLE_LOADING_TOC, Loading);
    }

    start_battle_loading_toc Loading
    {
        get
        {
            var loading = new start_battle_loading_toc { map_id = Map, mode = setup.mode };
            loading.players.AddRange(setup.player_list.Select(static player => new pb_loading_player
            {
                player_id = player.id,
                name = player.name,
                facelook = player.facelook,
                camp = player.camp,
                character_id = player.character_id,
                character_skin_id = player.skin_id,
                rank_medal = player.rank_medal,
            }));
            return loading;
        }
    }

    /// <summary>
    /// Adds the players, and then the computer heroes, to the match's start data. Talents are left out in the growth mode, where they are chosen during the
    /// match.
    /// </summary>
    void SeatPlayers()
    {
        (setup.map_id, setup.mode, setup.random_seed) = (Map, (int)Mode, RandomNumberGenerator.GetInt32(int.MaxValue));
        // The match is marked as a debug match, because clients record only these.
        (setup.frame_interval, setup.verify_interval, setup.debug) = (FrameInterval, maker.VerifyInterval, true);
        int[] heroes = [.. LocalPlayer.Heroes.Except(members.Select(static member => member.Hero))];
        if (heroes.Length == 0) heroes = [.. LocalPlayer.Heroes];
        RandomNumberGenerator.Shuffle(heroes.AsSpan());
        string[] names = ComputerNames.Without(members.Select(static member => member.Player.Name));
        int[] camps = [.. members.Select(static member => member.Camp), .. computers ?? FreePlaces()];
        for (int i = 0; i < camps.Length; i++)
        {
            Member? member = i < members.Count ? members[i] : null;
            var player = new pb_battle_player
            {
                id = member?.Player.Id ?? 1000 + i,
                index = i,
                type = (int)(member is null ? PlayerType.AI : PlayerType.Player),
                facelook = member?.Player.Record.Face ?? 1,
                camp = camps[i],
                name = member?.Player.Name ?? names[i % names.Length],
                character_id = member is { Hero: > 0 and var hero } ? hero : heroes[i % heroes.Length],
                // Computer heroes get none of the help that the table NoobAssist has for the levels of new players.
                level = member?.Player.Record.Level ?? 0,
                rank_medal = member is null ? 0 : RankMedalDesk.Of(member.Player),
            };
            player.revise_level = TableIOVariableBalanceScriptable.LevelOf(player.character_id);
            if (member is not null)
            {
                if (member.Hero > 0) member.Player.Record.LastHero = member.Hero;
                player.skin_id = HeroDesk.SkinOf(member.Player.Record, player.character_id);
                if (map.Type != (int)LevelMode.IO)
                    player.character_talent_list.AddRange(HeroDesk.TalentsOf(member.Player.Record, player.character_id, member.Sheet));
            }
            setup.player_list.Add(player);
        }
        maker.Lobby.Save();
    }

    /// <summary>True for a player who has not confirmed the match in time, or has lost the connection before.</summary>
    bool IsLate(Member member) => member is { IsDone: false, HasLeft: false } && (time > ConfirmTime || !member.Player.IsHere);

    /// <summary>Ends the match because not all players have confirmed it. Those who are still here search again.</summary>
    void Fail()
    {
        List<LocalPlayer> late = [.. members.Where(IsLate).Select(static member => member.Player)];
        List<LocalPlayer> missing = [.. late, .. members.Where(static member => member.HasLeft).Select(static member => member.Player)];
        missing.ForEach(maker.Blame);
        late.ForEach(player => player.Send(OpCode.REP_END_MATCH_VERIFY_TOC, new end_match_verify_toc { map_id = Map }));
        End();
        maker.SearchAgain([.. members.Select(static member => member.Player).Except(missing)], missing[0], Map);
    }
}
