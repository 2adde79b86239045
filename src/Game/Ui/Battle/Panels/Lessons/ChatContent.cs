namespace DravGame;

/// <summary>Who speaks a line of a lesson, or what happens instead.</summary>
public enum ActorType
{
    LuYiJi, TwoGuns, Soldier, Uncle, Kamalu, GameTitle, LeftJoyStick, SkillOne, SkillTwo, SkillThree, SoldierInGame, SkillZero, SkillZeroDrag,

    /// <summary>Somebody without a figure.</summary>
    None,

    CloseChat, BlackScreen,
}

/// <summary>A line of a lesson.</summary>
[Saved]
public sealed class ChatContent
{
    /// <summary>A text, or the key of one. "&lt;p&gt;" begins a new line.</summary>
    public string dialog = "";

    public ActorType actor;

    /// <summary>Seconds before the line.</summary>
    public float delay;

    public string sndPath = "";
}

/// <summary>What a speaker looks like.</summary>
[Saved]
public sealed class NewbieChatActorData
{
    public ActorType type;

    /// <summary>Colour of the bar with the name.</summary>
    public Colour color = Colour.White;

    /// <summary>The template of the figure.</summary>
    public SceneObject? actor;

    /// <summary>Place of the sign that the line can be closed.</summary>
    public int chatMarkXPos = 210;

    public Colour chatTextColor = Colour.White;
}
