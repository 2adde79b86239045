namespace DravGame;

/// <summary>Speaker of a line in a lesson, or an event that takes the place of a line.</summary>
public enum ActorType
{
    LuYiJi, TwoGuns, Soldier, Uncle, Kamalu, GameTitle, LeftJoyStick, SkillOne, SkillTwo, SkillThree, SoldierInGame, SkillZero, SkillZeroDrag,

    /// <summary>A speaker whose lines are shown without a figure.</summary>
    None,

    CloseChat, BlackScreen,
}

/// <summary>A line of dialogue in a lesson.</summary>
[Saved]
public sealed class ChatContent
{
    /// <summary>Text of the line of dialogue, or the key of that text. "&lt;p&gt;" begins a new line.</summary>
    public string dialog = "";

    public ActorType actor;

    /// <summary>Seconds to wait before the line of dialogue is shown.</summary>
    public float delay;

    public string sndPath = "";
}

/// <summary>Look of a speaker in a lesson.</summary>
[Saved]
public sealed class NewbieChatActorData
{
    public ActorType type;

    /// <summary>Colour of the bar with the speaker's name.</summary>
    public Colour color = Colour.White;

    /// <summary>Template of the speaker's figure.</summary>
    public SceneObject? actor;

    /// <summary>Horizontal position, in canvas units, of the mark that appears when the player can close a line of this speaker.</summary>
    public int chatMarkXPos = 210;

    public Colour chatTextColor = Colour.White;
}
