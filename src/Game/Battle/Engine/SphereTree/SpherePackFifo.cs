namespace DravGame.SphereTree;

/// <summary>Spheres that wait for their turn in a ring. One that leaves early empties its slot.</summary>
public sealed class SpherePackFifo(string name, int size)
{
    readonly SpherePack?[] kFifos = new SpherePack?[size];
    int iCount, iSP, iBottom;

    /// <summary>Emptied slots count until their turn.</summary>
    public int GetCount() => iCount;

    /// <summary>The slot, or -1 when there is none left.</summary>
    public int Push(SpherePack sphere)
    {
        // A ring that is full to the last slot would look empty.
        if (iCount >= size - 1)
        {
            MDebug.LogError($"The queue {name} is full");
            return -1;
        }
        int slot = iSP;
        kFifos[slot] = sphere;
        iSP = (slot + 1) % size;
        iCount++;
        return slot;
    }

    public SpherePack? Pop()
    {
        while (iBottom != iSP)
        {
            SpherePack? sphere = kFifos[iBottom];
            iBottom = (iBottom + 1) % size;
            iCount--;
            if (sphere is not null) return sphere;
        }
        return null;
    }

    public void Remove(int slot) => kFifos[slot] = null;

    public bool Flush(SpherePack sphere)
    {
        for (int slot = iBottom; slot != iSP; slot = (slot + 1) % size)
        {
            if (kFifos[slot] != sphere) continue;
            kFifos[slot] = null;
            return true;
        }
        return false;
    }
}
