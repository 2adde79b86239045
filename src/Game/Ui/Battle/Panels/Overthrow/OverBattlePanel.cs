using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Shows beside the clock the camps of the overthrow mode, the leader first, with their kills and players, and how many kills win.</summary>
public sealed class OverBattlePanel : BattlePanel
{
    /// <summary>Place in the ranking, 0 for the leader, of the first camp whose column lies on the far side of the clock.</summary>
    const int BehindClock = 2;

    public Text TargetKillCount = null!;
    public List<OverBattleTeam> Teams = [];

    /// <summary>Position of the leading camp's column, in canvas units.</summary>
    public Vec2 TeamStartPos;
    /// <summary>Offset from the column of one camp to the next, in canvas units.</summary>
    public Vec2 TeamInterval;
    /// <summary>Position of the first player's face in the column of a camp, in canvas units.</summary>
    public Vec2 MemberStartPos;
    /// <summary>Offset from one player's face to the next in the column of a camp, in canvas units.</summary>
    public Vec2 MemberInterval;

    /// <summary>Icon of each camp.</summary>
    public Sprite?[] TeamIcons = [];

    [Saved] Vec2 clockWidth;

    public override Action[] Rehearsal =>
    [
        static () => Enemy?.Die(Hero, null, Character.DieType.normal),
        static () => Hero?.Die(Enemy, null, Character.DieType.normal),
        () => OnRankingChange(1, 2),
        () => OnRankingChange(1, 0),
    ];

    protected override bool HearsWhileHidden => false;
    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.OverBattleRankingChange, OnRankingChange },
        { BattleEvents.InBattleMainPlayerSwitch, _ => ShowTeams() },
    };

    public override void OnFirstFrame() => ShowTeams();

    /// <summary>Shows the camps in their colours, which depend on the camp of the player or of the watched hero.</summary>
    void ShowTeams()
    {
        if (Match is not { MapScript: OverThrowBattle mode } match || Hero is null) return;
        TargetKillCount.Content = mode.KillTotalCount.ToString(CultureInfo.InvariantCulture);
        for (int camp = 1; camp <= mode.CampMaxCount; camp++)
        {
            OverThrowBattle.CampInfo info = mode.GetCampInfo(camp)!;
            GetTeamByType((OverBattleTeam.TeamType)info.OBTeam)?.Init(info, this, info.Ranking);
        }
        foreach (Character hero in match.GetCharacters(CharacterType.Player)) GetTeamByCamp(hero.Camp)?.AddMember(hero);
        foreach (OverBattleTeam team in Teams) team.Object.Active = team.Camp > 0;
    }

    public OverBattleTeam? GetTeamByType(OverBattleTeam.TeamType teamType) => Teams.Find(team => team.Team == teamType);
    public OverBattleTeam? GetTeamByCamp(int camp) => Teams.Find(team => team.Camp == camp);

    /// <param name="ranking">Place of the camp; 0 for the leader.</param>
    internal Vec2 PlaceOf(int ranking) => TeamStartPos + TeamInterval * ranking + (ranking >= BehindClock ? clockWidth : Vec2.Zero);

    void OnRankingChange(int camp, int ranking) => GetTeamByCamp(camp)?.SetRanking(ranking);
}
