namespace Engine.Visuals;

/// <summary>Draws bold white letters into the square cells of a texture, row by row from the top: for signs in the world.</summary>
public static class LetterSheet
{
    /// <param name="cell">Width and height of a cell in pixels.</param>
    public static Texture Make(string name, string letters, int columns, int cell)
    {
        int rows = (letters.Length + columns - 1) / columns;
        return new Texture(name, columns * cell, rows * cell, () => Paint(letters, columns, rows, cell));
    }

    static uint[] Paint(string letters, int columns, int rows, int cell)
    {
        var pixels = new uint[columns * cell * rows * cell];
        for (int i = 0; i < letters.Length; i++)
        {
            if (Fonts.Find(letters[i], true) is not { Font: { } font, Number: var glyph }) continue;
            Pixels picture = font.Draw(glyph, cell, out _);
            int left = i % columns * cell + (cell - picture.Width) / 2;
            int bottom = (rows - 1 - i / columns) * cell + (cell - picture.Height) / 2;
            for (int y = 0; y < picture.Height; y++)
                for (int x = 0; x < picture.Width; x++)
                    pixels[(bottom + y) * columns * cell + left + x] = picture.Colours[y * picture.Width + x];
        }
        return pixels;
    }
}
