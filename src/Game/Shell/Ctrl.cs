namespace DravGame.Framework
{
    /// <summary>Knows which procedure of the client is the current one.</summary>
    public sealed partial class Ctrl
    {
        public E_ProcType CurrProcType { get; private set; }

        public void changeProc(E_ProcType type) => CurrProcType = type;
    }
}

namespace DravGame
{
    public partial class MainLoop
    {
        public Framework.Ctrl ctrl { get; } = new();
    }
}
