namespace DravGame;

/// <summary>
/// The states of a character, one for each <see cref="CharacterStateType"/>. A state is created at its first use, since most
/// summons never need one.
/// </summary>
public sealed class CharacterStates(Character owner)
{
    readonly CharacterState?[] states = new CharacterState?[CharacterState.NumTotalStates];

    public CharacterState this[int type] => states[type] ??= CharacterState.Create(owner, (CharacterStateType)type);
}
