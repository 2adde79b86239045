using System.Collections.Generic;
using System.Linq;
using Engine.Content;
using Engine.Ui;
using Kessbar;
using Wendar;

namespace DravGame;

/// <summary>The table of all players after a match: who has won, how each player did, and buttons to go on.</summary>
public sealed class UIFinishPanel : SceneComponent
{
    const int NobodyWon = 10101, Undecided = 10131, OurTeam = 10102, ToRoom = 10123, Back = 10259, You = 10118, Others = 10119, Place = 10120,
        OrangeTeam = 10392, PurpleTeam = 10393, BlueTeam = 10124, RedTeam = 10125, HasWon = 10126, PlaceOfOther = 10127;

    public UIFinishTeam TeamOne = null!, TeamTwo = null!;

    public SceneObject ImgWin = null!, ImgLose = null!;

    /// <summary>Label with the match's mode, map and length. For a match from the history, the day replaces the length.</summary>
    public Text timeText = null!;

    /// <summary>Label with the reason why the winners have won the match.</summary>
    public Text ReasonText = null!;

    /// <summary>Buttons to go on after a match, for a player who is in no team and no room.</summary>
    public SceneObject[] KeysAlone = [];
    /// <summary>Button to choose a hero for the next match; only shown without a server.</summary>
    public SceneObject KeyHero = null!;

    /// <summary>Button that leads from the result back to the team, the room or the match history.</summary>
    public SceneObject KeyOut = null!;

    /// <summary>Element that names the best player; hidden when there is none.</summary>
    public SceneObject Best = null!;
    public Text BestName = null!;

    /// <summary>The match whose result is shown.</summary>
    DravBattleInfo? match;

    static SettlementSystem Result => SettlementSystem.Instance;

    static bool IsAlone => !Result.IsOld && Result.SettleType != (int)LevelType.Replay && !IsWatched
        && DravNetworkManager.Instance is { TeamInfomation: null, RoomInfomation: null };

    /// <summary>Whether the player has watched the match as a spectator. The teams are then named by their colours.</summary>
    static bool IsWatched => LiveModule.Instance.IsWatching;

    static int MyCamp => IsWatched && !IsForPlaces ? LiveModule.Instance.SeenCamp : Result.SettlePlayer?.faction ?? 0;

    /// <summary>Scores of the teams, with the player's own or watched team first. Empty in modes where places count.</summary>
    static string[] Scores => IsForPlaces ? []
        : (IsWatched ? SettlementSystem.ScoresSeenBy(MyCamp, Result.CampScores, Result.SettlePlayer!.faction) : Result.CampScores).Split('&');

    /// <summary>Whether places count instead of victory, as in modes with many small teams.</summary>
    static bool IsForPlaces => (LevelMode)Result.m_LevelMode is LevelMode.IO or LevelMode.Survival;

    /// <summary>Hides the table of players until it is filled.</summary>
    public override void OnCreated()
    {
        match = DravNetworkManager.Instance.BattleInfomation;
        ShowCanvas(false);
    }

    public override void OnFirstFrame()
    {
        ShowCanvas(true);
        List<DravBattlePlayer> players = DravNetworkManager.Instance.BattleInfomation?.BattleMemInfoList ?? [];
        ShowMatch();
        ShowPlayers(players);
        // Resets the lobby's camera, which the player may have moved by looking at other heroes.
        DravUIManager.Instance.SetUICameraControllerTrans((int)UI3DCameraController.EnCameraTransfer.HeroIntroTransIntro);
        if (players.Find(static player => player.IsSelf) is { } me) DravUIManager.Instance.CreateUIModel(me.HeroID, Vec3.Zero, Vec3.Zero, false, me.SkinID);
        if (Result.IsOld) LookPastTheTable();
        foreach (SceneObject key in KeysAlone) key.Active = IsAlone;
        KeyHero.Active = IsAlone && SettlementSystem.IsOffline;
        KeyOut.Active = !IsAlone;
        SoundAdaptor.LetKeysClick(KeyOut.Placement.Parent!.Object);
        if (KeyOut.Below<Text>() is not { } wayOut) return;
        if (DravNetworkManager.Instance.RoomInfomation is not null) wayOut.Content = Say(ToRoom);
        else if (Result.IsOld) wayOut.Content = Say(Back);
    }

    void ShowCanvas(bool isOn)
    {
        if (Object.Get<Canvas>() is { } canvas) canvas.IsEnabled = isOn;
    }

    /// <summary>Moves the lobby's camera so that the hero is visible beside the table. At its usual position, the table would cover the hero.</summary>
    static void LookPastTheTable()
    {
        DravUIManager.Instance.SetUICameraControllerTrans((int)UI3DCameraController.EnCameraTransfer.NoValid);
        DravUIManager.Instance.SetUIModelCam(new Vec3(2.4f, 2.1f, -8.6f), new Vec3(7, 0, 0));
    }

    public void RefreshData(bool win)
    {
        Object.Active = true;
        ImgWin.Active = win;
        ImgLose.Active = !win;
    }

    public void BackToRoom()
    {
        if (IsWatched) LiveModule.Instance.QuitLive();
        else if (Result.IsOld) Util.CallMethod("HistoryCtrl", "Awake", []);
        else if (SettlementSystem.IsOffline) Result.ReturnToIntro(false);
        else if (!Result.AwaitsReply) Result.AskToLeave();
    }

    /// <summary>Searches for the next match, but only once, however often the button is pressed.</summary>
    public void PlayAgain()
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        if (SettlementSystem.IsOffline) ProcessDebugLevel.PlayAgain();
        else if (Result.AwaitsReply || network.MainSocketPlayer is { MatchStatus: not ENMATCHStatus.NONEMATCH }) return;
        else if (network.BattleInfomation == match) Result.AskToLeave(again: true);
        // No match data: the server has released the player from this match, and a new search can start. Data of another match: the next match is found
        // already.
        else if (network.BattleInfomation is null) Util.CallMethod("ProtoConst", "SendStartIOMatch", [1]);
    }

    public void ChooseHero() => Util.CallMethod("HeroOverviewCtrl", "Awake", []);
    public void ClosePanelBackToRoom() => Object.Active = false;

    /// <summary>Does nothing, because the game can only be quit from the lobby. Buttons of the panel's template may still call this method.</summary>
    public void QuitGame() { }

    void ShowMatch()
    {
        RefreshData(IsWatched || (IsForPlaces ? Result.BattleIOFocusPlayerRank == 1 : MyCamp == Result.BattleResultWinCamp));
        // For a spectator, the headline says that nobody has won, until the name of the winner replaces it.
        if (IsWatched) Head(Say(NobodyWon));
        else if (Result.IsUndecided) Head(Say(Undecided));
        else if (IsForPlaces && Result.BattleIOFocusPlayerRank > 0) Head(string.Format(Say(Place), Result.BattleIOFocusPlayerRank));
        else if (IsForPlaces && Result.IsOld) Head(StringMgr.GetWord(HistoryBattleLogModule.LeftEarly));
        else if (Result.BattleResultWinCamp == 0) Head(Say(NobodyWon));
        timeText.Content =
            $"{Result.ModeName}  ·  {Result.MapName}  ·  {(Result.IsOld ? Result.MatchDay : $"{Result.MatchSeconds / 60}:{Result.MatchSeconds % 60:00}")}";
        ReasonText.Content = Result.BattleResultReason;
        // Centres the line with the match's mode and map on its plate when there is no reason for the victory to show below it.
        if (Result.BattleResultReason == "" && timeText.Placement is RectPlacement line) line.OffsetMax = line.OffsetMax with { Y = -line.OffsetMin.Y };
    }

    void ShowPlayers(List<DravBattlePlayer> players)
    {
        DravBattlePlayer? best = players.Find(static player => player.ExpressMedal[SettlementSystem.BestMedal]);
        ILookup<int, DravBattlePlayer> camps = players.ToLookup(static player => player.Camp);
        string[] scores = Scores;
        TeamOne.Show(camps[MyCamp], best, scores.ElementAtOrDefault(0));
        if (IsWatched) NameTeam(TeamOne, MyCamp, BlueTeam);
        int[] others = [.. camps.Select(static camp => camp.Key).Where(static camp => camp != MyCamp).Order()];
        if ((LevelMode)Result.m_LevelMode != LevelMode.OverThrowBattle)
        {
            TeamTwo.Show(players.Where(static player => player.Camp != MyCamp), best, scores.ElementAtOrDefault(1));
            if (IsForPlaces) NamePlaced(players);
            else if (IsWatched) NameTeam(TeamTwo, others.FirstOrDefault(), RedTeam);
        }
        else ShowOthers(camps, others, scores, best);
        Best.Active = best is not null;
        BestName.Content = best?.DravPlayerBase.PlayerName ?? "";
    }

    /// <summary>
    /// Shows the opposing teams of a match between three in the colours that they had in the match, the better one first. A match from a room may lack one of
    /// them.
    /// </summary>
    void ShowOthers(ILookup<int, DravBattlePlayer> camps, int[] others, string[] scores, DravBattlePlayer? best)
    {
        UIFinishTeam[] teams = [TeamTwo, .. others.Skip(1).Select(_ => SceneObject.Copy(TeamTwo.Object, TeamTwo.Placement.Parent).Get<UIFinishTeam>()!)];
        TeamOne.Tighten();
        foreach (var (team, camp) in teams.Zip(others.OrderBy(Result.CampRankList.IndexOf)))
        {
            // Colours and scores are in the order of the camps, without the player's own.
            int other = camp < MyCamp ? camp : camp - 1;
            team.Tighten();
            team.Paint(Palette.Get(other == 1 ? "orange" : "purple"));
            team.Show(camps[camp], best, scores.ElementAtOrDefault(other));
            NameTeam(team, camp, other == 1 ? OrangeTeam : PurpleTeam);
        }
    }

    /// <summary>Writes the name of a team over its players. For the winner, the headline of a spectator or else the name itself says so.</summary>
    void NameTeam(UIFinishTeam team, int camp, int name)
    {
        team.NameText.Content = Say(name);
        if (IsForPlaces || camp != Result.BattleResultWinCamp) return;
        string won = string.Format(Say(HasWon), Say(name));
        if (IsWatched) Head(won);
        else team.NameText.Content = won;
    }

    void NamePlaced(List<DravBattlePlayer> players)
    {
        TeamTwo.NameText.Content = Say(Others);
        if (!IsWatched) TeamOne.NameText.Content = Say(TeamOne.Rows.Count == 1 ? You : OurTeam);
        else if (players.Find(static player => player.IsSelf) is { } seen)
        {
            string name = DravUIUtility.Plain(seen.DravPlayerBase.PlayerName);
            if (TeamOne.Rows.Count == 1) TeamOne.NameText.Content = name;
            if (PlaceOf(seen, players) is > 0 and var place) Head(string.Format(Say(PlaceOfOther), name, place));
        }
    }

    /// <summary>Place of the watched player in the match. In survival matches the server sends the place in the field for points.</summary>
    static int PlaceOf(DravBattlePlayer seen, List<DravBattlePlayer> players) =>
        SettlementSystem.IsGrowth ? 1 + GameLogicRanking.Ranked(players, static player => player.MapScore).IndexOf(seen) : seen.MapScore;

    static string Say(int text) => StringMgr.GetStrByID(eStringTypeEnum.UI, text);

    void Head(string word)
    {
        foreach (SceneObject head in (SceneObject[])[ImgWin, ImgLose])
            if (head.Below<Text>() is { } text) text.Content = word;
    }
}
