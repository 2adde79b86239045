namespace DravGame.SphereTree;

/// <summary>Spheres that wait for their turn in a ring. One that leaves early empties its slot.</summary>
public sealed class SpherePackFifo(string name, int size)
{
    readonly SpherePack?[] m_kFifos = new SpherePack?[size];
    int m_iCount, m_iSP, m_iBottom;

    /// <summary>Emptied slots count until their turn.</summary>
    public int GetCount() => m_iCount;

    /// <summary>The slot, or -1 when there is none left.</summary>
    public int Push(SpherePack sphere)
    {
        // A ring that is full to the last slot would look empty.
        if (m_iCount >= size - 1)
        {
            MDebug.LogError($"The queue {name} is full");
            return -1;
        }
        int slot = m_iSP;
        m_kFifos[slot] = sphere;
        m_iSP = (slot + 1) % size;
        m_iCount++;
        return slot;
    }

    public SpherePack? Pop()
    {
        while (m_iBottom != m_iSP)
        {
            SpherePack? sphere = m_kFifos[m_iBottom];
            m_iBottom = (m_iBottom + 1) % size;
            m_iCount--;
            if (sphere is not null) return sphere;
        }
        return null;
    }

    public void Remove(int slot) => m_kFifos[slot] = null;

    public bool Flush(SpherePack sphere)
    {
        for (int slot = m_iBottom; slot != m_iSP; slot = (slot + 1) % size)
        {
            if (m_kFifos[slot] != sphere) continue;
            m_kFifos[slot] = null;
            return true;
        }
        return false;
    }
}
