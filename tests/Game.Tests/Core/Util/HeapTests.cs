using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Util;

public class HeapTests
{
    [Fact]
    public void AHeapListGivesTheGreatestFirstWhateverWasTakenFromItsMiddle()
    {
        for (int removed = 0; removed < 12; removed++)
        {
            var heap = new HeapList<int>(Comparer<int>.Default, 4);
            // The numbers of one branch of the heap are far greater than those of the other: an item that moves between the two must rise or sink.
            int[] numbers = [100, 10, 90, 9, 8, 80, 70, 1, 2, 3, 4, 75];
            foreach (int number in numbers) heap.Push(number);
            var left = numbers.Where(n => n != heap[removed]).OrderDescending().ToList();

            heap.RemoveAt(removed);

            Assert.Equal(left, left.Select(_ => heap.Pop()).ToList());
            Assert.Throws<ArgumentOutOfRangeException>(() => heap.Pop());
            Assert.Equal(0, heap.Push(1));
            Assert.Equal(1, heap.Push(1));
            Assert.Equal(0, heap.Push(2));
        }
    }

    [Fact]
    public void HeapifyRestoresTheOrder()
    {
        var weights = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2, ["c"] = 3, ["d"] = 4 };
        var heap = new HeapList<string>(Comparer<string>.Create((x, y) => weights[x] - weights[y]), 4);
        foreach (string name in weights.Keys) heap.Push(name);
        weights["a"] = 9;

        heap.Heapify();

        Assert.Equal("adcb", heap.Pop() + heap.Pop() + heap.Pop() + heap.Pop());
    }

    [Fact]
    public void AHeapGivesTheLeastFirstAndSurvivesAPopTooMany()
    {
        var heap = new Heap<int, MinHeapComparator>(new MinHeapComparator());
        Assert.Throws<ArgumentOutOfRangeException>(() => heap.pop());
        for (int i = 20; i > 0; i--) heap.Push(i);

        Assert.Equal(32, heap.Data.Length);
        Assert.Equal(Enumerable.Range(1, 20), Enumerable.Range(1, 20).Select(_ => heap.pop()).ToList());
    }
}
