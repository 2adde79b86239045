using System.Linq;
using ClientDataBase;

namespace Game.Tests.Battle;

/// <summary>Makes table rows from text such as "ID=1 MaxDistance=10 DestroyAfterImpact=T".</summary>
static class Rows
{
    public static TRow Make<TRow>(string cells) where TRow : new()
    {
        var row = new TRow();
        foreach (string[] cell in cells.Split(' ').Select(static cell => cell.Split('=')))
            TableColumn<TRow>.All.Single(column => column.Name == cell[0]).Fill(row, new CellReader(), cell[1]);
        return row;
    }
}
