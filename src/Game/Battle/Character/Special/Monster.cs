namespace DravGame.CharacterScript;

/// <summary>A monster, which belongs to no player. It turns gradually, and fires only when it has turned.</summary>
public class Monster : Character
{
    const int AiLevel = 2;

    public override void Init(CharacterInfo info)
    {
        RotateSpeed = FMath.Pi * 2;
        base.Init(info);
    }

    protected override SkillComponent CreateSkillComponent() => new TurretSkillComponent(this);

    public override void InitComponents()
    {
        base.InitComponents();
        FaceDirComp = new TurretFaceDirectionComponent(this);
    }

    public override void SetFaceDirection(VInt3 dir)
    {
        base.SetFaceDirection(dir);
        (FaceDirComp as TurningFaceDirectionComponent)?.SetValue(dir);
    }

    public override void OnJoinBattle(VInt3 position, VInt3 faceDirection)
    {
        base.OnJoinBattle(position, faceDirection);
        BtAIManager.Instance.DealAICharacter(this, true, AIType.MonsterAI, AiLevel);
    }
}

/// <summary>A monster that patrols. It stands still while it turns.</summary>
public sealed class PatrolMonster : Monster
{
    protected override SkillComponent CreateSkillComponent() => new PatrolSkillComponent(this);

    public override void InitComponents()
    {
        base.InitComponents();
        MoveComp = new PatrolMovingComponent(this) { IsActive = Info.Define.IsCanMove };
        FaceDirComp = new PatrolFaceDirectionComponent(this);
    }
}
