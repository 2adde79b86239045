using System.Collections.Generic;

namespace DravGame.Framework;

/// <summary>Runs the procedures that lead the client from its start to the lobby and back, one at a time.</summary>
public sealed class Ctrl
{
    readonly Dictionary<E_ProcType, Proc> procDict = [];

    public Ctrl()
    {
        foreach (Proc proc in new Proc[]
            { new ProcStart(), new ProcNoUpdate(), new ProcUpdate(), new ProcInitialize(), new ProcSDK(), new ProcGateway(),
                new ProcLogin(), new ProcGame(), new ProcLogout() })
            insertProc(proc);
    }

    public E_ProcType CurrProcType { get; private set; } = (E_ProcType)(-1);

    public void insertProc(Proc proc) => procDict[proc.Type] = proc;
    public Proc? findProc(E_ProcType type) => procDict.GetValueOrDefault(type);

    /// <summary>Ends the current procedure and begins another, which may itself change the procedure while it begins.</summary>
    public void changeProc(E_ProcType type)
    {
        if (type == CurrProcType) return;
        findProc(CurrProcType)?.End();
        CurrProcType = type;
        findProc(type)?.Begin();
    }

    public void Update() => findProc(CurrProcType)?.Process();
}
