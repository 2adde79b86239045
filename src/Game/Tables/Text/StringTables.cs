using ClientDataBase;

namespace DravGame;

/// <summary>Texts that players read. Each kind of text has a table of this form.</summary>
[Table("String")]
public sealed class TableString : TableClassBase
{
    [Column(0)] public int ID { get; set; }

    /// <summary>The text as it stands in the table, with "\n" for a line break. Use <see cref="StringMgr"/> to get the final text.</summary>
    [Column(1)] public string Content { get; set; }
    [Column(2)] public string ContentEnglish { get; set; }
}
public sealed class DictionaryTableString : SerializableDictionary<int, TableString>;

/// <summary>Base of the text tables. Their two columns with texts begin at the position <paramref name="textsFrom"/>.</summary>
public class TableStringScriptable(int textsFrom) : TableLoader<TableStringScriptable, int, TableString>
{
    public TableStringScriptable() : this(1) { }

    protected override int PositionOf(int position) => position == 0 ? 0 : position - 1 + textsFrom;
}

[Table("StringDialogue")] public sealed class TableStringDialogueScriptable() : TableStringScriptable(1);
[Table("StringUI")] public sealed class TableStringUIScriptable() : TableStringScriptable(3);
[Table("StringPlayerName")] public sealed class TableStringPlayerNameScriptable() : TableStringScriptable(2);
[Table("StringHero")] public sealed class TableStringHeroScriptable() : TableStringScriptable(2);
[Table("StringSkill")] public sealed class TableStringSkillScriptable() : TableStringScriptable(1);
[Table("StringEvent")] public sealed class TableStringEventScriptable() : TableStringScriptable(2);
[Table("StringTips")] public sealed class TableStringTipsScriptable() : TableStringScriptable(2);
[Table("StringMap")] public sealed class TableStringMapScriptable() : TableStringScriptable(2);
[Table("StringAccount")] public sealed class TableStringAccountScriptable() : TableStringScriptable(2);
[Table("StringTalent")] public sealed class TableStringTalentScriptable() : TableStringScriptable(1);
[Table("StringError")] public sealed class TableStringErrorScriptable() : TableStringScriptable(2);
[Table("StringAIName")] public sealed class TableStringAINameScriptable() : TableStringScriptable(1);
[Table("StringItem")] public sealed class TableStringItemScriptable() : TableStringScriptable(2);
[Table("StringBattleItem")] public sealed class TableStringBattleItemScriptable() : TableStringScriptable(2);
[Table("StringQuest")] public sealed class TableStringQuestScriptable() : TableStringScriptable(2);
[Table("StringRankMedal")] public sealed class TableStringRankMedalScriptable() : TableStringScriptable(2);
[Table("StringSkin")] public sealed class TableStringSkinScriptable() : TableStringScriptable(2);
[Table("StringShare")] public sealed class TableStringShareScriptable() : TableStringScriptable(2);
[Table("StringBattlechat")] public sealed class TableStringBattlechatScriptable() : TableStringScriptable(2);
[Table("StringBroadcast")] public sealed class TableStringBroadcastScriptable() : TableStringScriptable(2);
[Table("StringAchieve")] public sealed class TableStringAchieveScriptable() : TableStringScriptable(2);
[Table("StringFirstName")] public sealed class TableStringFirstNameScriptable() : TableStringScriptable(2);
[Table("StringHyperlink")] public sealed class TableStringHyperlinkScriptable() : TableStringScriptable(2);
[Table("StringSeverList")] public sealed class TableStringSeverListScriptable() : TableStringScriptable(2);
[Table("StringShowtime")] public sealed class TableStringShowtimeScriptable() : TableStringScriptable(2);

[Table("Stringgametips")]
public sealed class TableStringgametips : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string Tips { get; set; }
    [Column(2)] public string TipsEng { get; set; }
}
public sealed class TableStringgametipsScriptable : TableLoader<TableStringgametipsScriptable, int, TableStringgametips>;
public sealed class DictionaryTableStringgametips : SerializableDictionary<int, TableStringgametips>;
