namespace DravGame;

/// <summary>Speaker of a line in a lesson, or an event in place of a line.</summary>
public enum ActorType
{
    LuYiJi, TwoGuns, Soldier, Uncle, Kamalu, GameTitle, LeftJoyStick, SkillOne, SkillTwo, SkillThree, SoldierInGame, SkillZero, SkillZeroDrag,

    /// <summary>A speaker without a figure.</summary>
    None,

    CloseChat, BlackScreen,
}

/// <summary>A line of a lesson.</summary>
[Saved]
public sealed class ChatContent
{
    /// <summary>The text, or the key of a text. "&lt;p&gt;" begins a new line.</summary>
    public string dialog = "";

    public ActorType actor;

    /// <summary>Seconds to wait before the line is shown.</summary>
    public float delay;

    public string sndPath = "";
}

/// <summary>Look of a speaker.</summary>
[Saved]
public sealed class NewbieChatActorData
{
    public ActorType type;

    /// <summary>Colour of the bar with the name.</summary>
    public Colour color = Colour.White;

    /// <summary>Template of the speaker's figure.</summary>
    public SceneObject? actor;

    /// <summary>X of the sign that the line can be closed.</summary>
    public int chatMarkXPos = 210;

    public Colour chatTextColor = Colour.White;
}
