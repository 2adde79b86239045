using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A banana peel. Characters of other camps who step on it, even dead ones, slide on and stumble.</summary>
public sealed class BananaPeel : Character
{
    static readonly VFixedPoint radius = VFixedPoint.Create(3);

    public Character Owner { get; private set; } = null!;

    /// <summary>Sets the owner of the banana peel and arms it.</summary>
    public void SetOwner(Character owner)
    {
        Owner = owner;
        InitStates();
    }

    public override void InitStates()
    {
        (AimState, AtkState, DieState) = (new AimStateOn(this), new AtkStateOn(this), new DieStateOn(this));
        ChangeSubState(AimState);
    }

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        ISubState? step = Step;
        base.Update(dt, null);
        step?.OnUpdate(dt);
    }

    sealed class AimStateOn(BananaPeel field) : ISubState
    {
        public void OnUpdate(VFixedPoint dt)
        {
            if (field.NextEnemyAround(null, radius) is not null) field.ChangeSubState(field.AtkState);
        }
    }

    /// <summary>State in which enemies nearby slip on the banana peel. Ends when one has slipped.</summary>
    sealed class AtkStateOn(BananaPeel field) : ISubState
    {
        static readonly VFixedPoint v = VFixedPoint.Create(4), slideTime = VFixedPoint.Create(0.6f), stopTime = VFixedPoint.Create(0.1f);
        static readonly VFixedPoint stumbleTime = VFixedPoint.Create(2);

        static readonly CharacterStateType[] stumbling =
            [CharacterStateType.ReduceHeight, CharacterStateType.Crippled, CharacterStateType.CannotRotate, CharacterStateType.Disarm];

        public void OnUpdate(VFixedPoint dt)
        {
            for (var enemy = field.NextEnemyAround(null, radius); enemy is not null; enemy = field.NextEnemyAround(enemy, radius))
            {
                foreach (CharacterStateType state in stumbling) enemy.TurnOnState(state, stumbleTime);
                // Comes last because the states stop whoever gets them.
                enemy.PushSelf(enemy.FaceDirection * v, slideTime, stopTime);
                field.ChangeSubState(field.DieState);
            }
        }
    }
}
