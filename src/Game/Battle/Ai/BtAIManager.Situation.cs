namespace DravGame;

// Adjusts the strength of computer heroes to the state of the match: each gets the buff that a table gives for its rank or its camp's lead. Two rows of the AI
// constants switch this on and set the interval.
public sealed partial class BtAIManager
{
    const int IntervalRow = 11, SwitchRow = 12;

    /// <summary>Whether each camp has a human player, by camp number from 1.</summary>
    bool[] campHasRealPlayer = [];

    VFixedPoint sinceLastUpdate;

    public bool UseDynamicAI { get; private set; }

    /// <summary>Seconds between two adjustments of the computer heroes' strength.</summary>
    public VFixedPoint SituationUpdateDT { get; private set; }

    public void InitDynamicAIData()
    {
        UseDynamicAI = Constant(SwitchRow) > VFixedPoint.Zero;
        SituationUpdateDT = Constant(IntervalRow);
        sinceLastUpdate = VFixedPoint.Zero;
        campHasRealPlayer = new bool[Engine.CampCount + 1];
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player)) campHasRealPlayer[hero.Camp] |= !hero.IsHangUpAI;
    }

    public void UpdateSituation()
    {
        for (int i = 0; i < btAIAgents.Places; i++)
        {
            if (btAIAgents.IsTaken(i) && btAIAgents[i] is { Owner.Type: CharacterType.Player } ai && BuffFor(ai.Owner) is { } buff) ai.CheckBuffID(buff);
        }
    }

    /// <summary>
    /// Returns the ID of the buff that a computer hero gets for its rank or its camp's lead; null when the mode has no table of such buffs, or no row fits.
    /// </summary>
    int? BuffFor(Character hero)
    {
        bool isFirst = hero.Camp == 1, hasPlayer = campHasRealPlayer[hero.Camp];
        switch (Engine.MapScript)
        {
            case IoMode mode:
                int place = mode.GetLogicComponent<GameLogicRanking>()?.GetRank(hero.PlayerIndex) ?? -1;
                if (TableAIVariableDiff_IOScriptable.Get()?.GetData(place) is { } grown) return grown.BuffID;
                return Missing($"TableAIVariableDiff_IO not contain id:[{place}]!!");
            case OverThrowBattle mode:
                if (mode.GetCampInfo(hero.Camp) is not { } camp) return Missing($"OverThrowBattle get camp:[{hero.Camp}] info null!!");
                int rank = camp.Ranking + 1;
                if (TableAIVariableDiff_3pScriptable.Get()?.GetData(rank) is { } race) return hasPlayer ? race.BuffID_playerTeam : race.BuffID;
                return Missing($"TableAIVariableDiff_3p get rank:[{rank}] is null!!");
            case HourGlassOccupyMode mode:
                int cargo = isFirst ? mode.Camp1Score - mode.Camp2Score : mode.Camp2Score - mode.Camp1Score;
                if (TableAIVariableDiff_BoxScriptable.Get()?.GetData(cargo) is { } box) return hasPlayer ? box.BuffID_playerTeam : box.BuffID1;
                return Missing($"TableAIVariableDiff_Box contains:[{cargo}] is null");
            case OccupyMode mode:
                VFixedPoint control = isFirst ? mode.ControlProcess1 - mode.ControlProcess2 : mode.ControlProcess2 - mode.ControlProcess1;
                int step = (int)(control * 100).ToInt / 5;
                if (TableAIVariableDiff_CaptureScriptable.Get()?.GetData(step) is { } capture) return hasPlayer ? capture.BuffID_playerTeam : capture.BuffID1;
                return Missing($"TableAIVariableDiff_Capture contains:[{step}] is null");
            default: return null;
        }
    }

    static int? Missing(string line)
    {
        MDebug.LogError(line);
        return null;
    }

    void TickSituation(VFixedPoint dt)
    {
        if (!UseDynamicAI) return;
        sinceLastUpdate += dt;
        if (sinceLastUpdate < SituationUpdateDT) return;
        UpdateSituation();
        sinceLastUpdate = VFixedPoint.Zero;
    }

    static VFixedPoint Constant(int row) => TableAIConstantScriptable.Get()?.GetData(row)?.Value ?? VFixedPoint.Zero;
}
