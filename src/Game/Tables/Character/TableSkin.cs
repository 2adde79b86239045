using ClientDataBase;

namespace DravGame;

/// <summary>Skins of the heroes: models, pictures, cues and sounds. The simulation uses only ID and AddBuff.</summary>
[Table("Skin")]
public sealed class TableSkin : TableClassBase
{
    [Column(0)] public string Name { get; set; } // the default skin's name also picks the hero's class of sounds
    [Column(1), Refers(typeof(TableCharacter))] public int CharID { get; set; } // row of Character
    [Column(2)] public int ID { get; set; }
    [Column(4), Refers(typeof(TableSkillBuff))] public int AddBuff { get; set; } // buff that the wearer carries, 0 for none
    [Column(5)] public bool IsOpen { get; set; }
    [Column(6), Refers(eStringTypeEnum.Skin)] public int NameString { get; set; } // text of kind Skin
    [Column(7)] public int Quality { get; set; }
    [Column(8)] public int BuffString { get; set; }
    [Column(9), Refers(eStringTypeEnum.Skin)] public int SourceString { get; set; } // text of kind Skin
    [Column(10)] public int ObtainString { get; set; }
    [Column(11)] public VFixedPoint ShowModelScale { get; set; }
    [Column(12)] public VFixedPoint IngameModelScale { get; set; }
    [Column(13), Refers(TableAsset.Template)] public string ShowModel { get; set; } // model in the lobby
    [Column(14), Refers(TableAsset.Template)] public string TalkModel { get; set; }
    [Column(15), Refers(TableAsset.Template)] public string FinishModel { get; set; } // model at the end of a match
    [Column(16), Refers(TableAsset.Template)] public string Model { get; set; } // model in the match
    [Column(17), Refers(TableAsset.Picture)] public string Avatar { get; set; }
    [Column(18)] public string SkinAvatar { get; set; }
    [Column(19)] public string Card { get; set; }
    [Column(20)] public string HalfBodyImage { get; set; }
    [Column(21)] public string ShareBgImage { get; set; }
    [Column(22)] public int[] ShowVoice { get; set; }
    [Column(23), Refers(typeof(TableCMTControl))] public int DeadCmt { get; set; }
    [Column(24), Refers(typeof(TableCMTControl))] public int RebirthCmt { get; set; }
    [Column(25), Refers(typeof(TableCMTControl))] public int BirthCmt { get; set; }
    [Column(26)] public string FootStep { get; set; }
    [Column(27)] public string MoveAudioEvent { get; set; }
    [Column(28)] public string DeadAudio { get; set; }
    [Column(29)] public string KillAudio { get; set; }
    [Column(30)] public string RebirthAudio { get; set; }
    [Column(31)] public VFixedPoint GoldBonus { get; set; }
    [Column(32)] public int[] SkinGetModelRoot { get; set; } // x, y and z in thousandths of a unit
    [Column(33)] public int[] SkinModelRoot { get; set; } // x, y and z in thousandths of a unit
}

public sealed class TableSkinScriptable : TableLoader<TableSkinScriptable, int, TableSkin>;

public sealed class DictionaryTableSkin : SerializableDictionary<int, TableSkin>;
