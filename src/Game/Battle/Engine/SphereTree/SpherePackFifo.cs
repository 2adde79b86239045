namespace DravGame.SphereTree;

/// <summary>A queue of spheres in a ring buffer. A sphere that leaves early leaves an empty slot.</summary>
public sealed class SpherePackFifo(string name, int size)
{
    readonly SpherePack?[] fifos = new SpherePack?[size];
    int count, top, bottom;

    /// <summary>Returns the number of slots in the queue, including those that were emptied early.</summary>
    public int GetCount() => count;

    /// <summary>Adds a sphere. Returns its slot, or -1 when the queue is full.</summary>
    public int Push(SpherePack sphere)
    {
        // A ring buffer that is full to the last slot would look empty.
        if (count >= size - 1)
        {
            MDebug.LogError($"The queue {name} is full");
            return -1;
        }
        int slot = top;
        fifos[slot] = sphere;
        top = (slot + 1) % size;
        count++;
        return slot;
    }

    public SpherePack? Pop()
    {
        while (bottom != top)
        {
            SpherePack? sphere = fifos[bottom];
            bottom = (bottom + 1) % size;
            count--;
            if (sphere is not null) return sphere;
        }
        return null;
    }

    public void Remove(int slot) => fifos[slot] = null;

    public bool Flush(SpherePack sphere)
    {
        for (int slot = bottom; slot != top; slot = (slot + 1) % size)
        {
            if (fifos[slot] != sphere) continue;
            fifos[slot] = null;
            return true;
        }
        return false;
    }
}
