namespace DravGame;

/// <summary>What a computer player is doing.</summary>
public enum AIBehaviourMode
{
    State_Idel,
    State_Search_Target,
    State_Attack,
    State_Attack_Patrol,
    State_Path_Destination,
    State_Follow_Character,
    State_Back_Home,
    State_Random_Walk_Around,
    State_Escape,
    State_EatCandy,
}
