using System;
using System.Collections.Generic;
using Engine.Visuals;
using Raylib_cs;

namespace Desktop;

/// <summary>Uploads the quads of a frame to graphics memory and draws them. Uses several buffers, since corners are numbered with 16 bits in each.</summary>
sealed unsafe class QuadBuffers
{
    const int Quads = ushort.MaxValue / 4;

    readonly List<(uint Array, uint Corners)> pieces = new();

    public void Fill(CornerList corners)
    {
        fixed (Corner* from = corners.Items)
        {
            for (int first = 0; first < corners.Quads; first += Quads)
            {
                if (first / Quads == pieces.Count) pieces.Add(Make());
                int count = Math.Min(Quads, corners.Quads - first);
                Rlgl.UpdateVertexBuffer(pieces[first / Quads].Corners, from + first * 4, count * 4 * sizeof(Corner), 0);
            }
        }
    }

    public void Draw(int first, int count)
    {
        while (count > 0)
        {
            int start = first % Quads, part = Math.Min(count, Quads - start);
            Rlgl.EnableVertexArray(pieces[first / Quads].Array);
            Rlgl.DrawVertexArrayElements(start * 6, part * 6, null);
            first += part;
            count -= part;
        }
    }

    static (uint Array, uint Corners) Make()
    {
        var order = new ushort[Quads * 6];
        for (int quad = 0; quad < Quads; quad++)
            for (int i = 0; i < 6; i++) order[quad * 6 + i] = (ushort)(quad * 4 + (i < 3 ? i : (i - 1) % 4));
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint corners = Rlgl.LoadVertexBuffer(null, Quads * 4 * sizeof(Corner), true);
        Uploads.Input(0, 3, sizeof(Corner), 0);
        Uploads.Input(1, 2, sizeof(Corner), 12);
        Uploads.ColourInput(sizeof(Corner), 20);
        fixed (ushort* numbers = order) Rlgl.LoadVertexBufferElement(numbers, order.Length * sizeof(ushort), false);
        return (array, corners);
    }
}
