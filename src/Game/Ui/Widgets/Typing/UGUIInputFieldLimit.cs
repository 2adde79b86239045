using Engine.Ui;

namespace DravGame;

/// <summary>Limits the length of the text in an input field. Characters beyond ASCII count as two.</summary>
public sealed class UGUIInputFieldLimit : SceneComponent
{
    public InputField? inputControl;

    /// <summary>Greatest length of the text in the input field; 0 for no limit. Characters beyond ASCII count as two.</summary>
    public int CharacterLimit = 13;

    public override void OnCreated()
    {
        inputControl ??= Object.Get<InputField>();
        if (inputControl is not null) inputControl.Validate += OnInputCharacterLimit;
    }

    /// <summary>Always accepts the typed character. If the text before it is already too long, that text is cut to the limit.</summary>
    public char OnInputCharacterLimit(string text, int charIndex, char addedChar)
    {
        int end = text.Length;
        for (int weight = GetStringByteLength(text); CharacterLimit > 0 && weight > CharacterLimit; weight -= WeightOf(text[end])) end--;
        if (end < text.Length && inputControl is not null) inputControl.Content = text[..end];
        return addedChar;
    }

    public static int GetStringByteLength(string str)
    {
        int weight = 0;
        foreach (char unit in str) weight += WeightOf(unit);
        return weight;
    }

    static int WeightOf(char unit) => unit < 0x80 ? 1 : 2;
}
