using Engine.Physics;

namespace DravGame;

/// <summary>Steps the scene's physics in every second logic frame. No other code steps the physics.</summary>
public sealed class ManualPhysicsUpdate : BattleSystemBase
{
    const int physicsUpdateInterval = 1;

    int physicsUpdateAccum;

    public override void OnUpdate(VFixedPoint dt)
    {
        if (++physicsUpdateAccum <= physicsUpdateInterval) return;
        Contacts.Step();
        physicsUpdateAccum = 0;
    }
}
