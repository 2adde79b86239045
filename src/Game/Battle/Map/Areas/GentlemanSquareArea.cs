namespace DravGame;

/// <summary>Area in which nobody can fire, and which after a while damages everyone inside.</summary>
public sealed class GentlemanSquareArea : BaseArea
{
    static readonly VFixedPoint buffDuration = VFixedPoint.Create(-1);

    /// <summary>Seconds of the match after which characters inside the area are damaged.</summary>
    public float ActiveTime;

    public int DamageBuffId;

    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        if (Engine is null) return;
        bool isLate = dt * Engine.Ticks >= VFixedPoint.Create(ActiveTime);
        for (int i = 0; i < CharacterList.Count; i++)
        {
            Character inside = CharacterList[i];
            if (isLate) Engine.BuffMgr.AddBuff(null, inside, DamageBuffId, buffDuration, 0, false);
            inside.HudComp.CallSafely(static hud => hud.SetArmed(false));
        }
    }

    public override void OnExit(Character character)
    {
        character.Engine.BuffMgr.RemoveBuff(character, DamageBuffId);
        character.HudComp.CallSafely(static hud => hud.SetArmed(true));
    }

    public override AreaType GetAreaType() => AreaType.GentlemanSquare;
}
