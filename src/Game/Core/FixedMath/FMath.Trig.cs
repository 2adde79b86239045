namespace DravGame;

public static partial class FMath
{
    /// <summary>Trigonometry in radians, read from tables whose entries are whole ten-thousandths.</summary>
    public static partial class Trig
    {
        public static VFixedPoint Rag2Deg => new(3754943);
        public static VFixedPoint Deg2Rad => new(1143);

        public static VFixedPoint Sin(VFixedPoint theta) =>
            FromTable(SinCosLookupTable.sin_table[SinCosLookupTable.getIndex(theta.ValueBar, 1 << VFixedPoint.SHIFT_AMOUNT)]);

        public static VFixedPoint Cos(VFixedPoint theta) => Sin(HalfPi - theta);
        public static VFixedPoint Tan(VFixedPoint theta) => Sin(theta) / Cos(theta);

        /// <summary>Returns the arc cosine, an angle from 0 to <see cref="Pi"/>. Values beyond -1 and 1 count as -1 and 1.</summary>
        public static VFixedPoint acos(VFixedPoint a)
        {
            int index = (int)a.ValueBar * AcosLookupTable.HALF_COUNT / (1 << VFixedPoint.SHIFT_AMOUNT) + AcosLookupTable.HALF_COUNT;
            return FromTable(AcosLookupTable.table[System.Math.Clamp(index, 0, AcosLookupTable.COUNT)]);
        }

        public static VFixedPoint asin(VFixedPoint a) => HalfPi - acos(a);

        /// <summary>Returns the angle of the point (x, y), from -<see cref="Pi"/> to <see cref="Pi"/>; for the origin, 0.</summary>
        public static VFixedPoint atan2(VFixedPoint y, VFixedPoint x)
        {
            const int straight = 31416;
            long across = x.ValueBar < 0 ? -x.ValueBar : x.ValueBar;
            long up = y.ValueBar < 0 ? -y.ValueBar : y.ValueBar;
            long larger = across >= up ? across : up;
            if (larger == 0) return VFixedPoint.Zero;

            long column = across * (Atan2LookupTable.DIM - 1) / larger;
            long row = up * (Atan2LookupTable.DIM - 1) / larger;
            // The mask keeps the index inside the table when the products above have overflowed, which happens only for very large coordinates.
            int angle = Atan2LookupTable.table[(int)(column + Atan2LookupTable.DIM * row) & Atan2LookupTable.MASK];
            if (x.ValueBar < 0) angle = straight - angle;
            return FromTable(y.ValueBar < 0 ? -angle : angle);
        }

        /// <summary>
        /// Returns the sine up to a right angle, and 2 minus the sine beyond it: the result rises from 0 to 2 for angles from 0 to <see cref="Pi"/>.
        /// </summary>
        public static VFixedPoint SinSelfDefine(VFixedPoint a)
        {
            if (a >= Pi) return VFixedPoint.Two;
            if (a > HalfPi) return VFixedPoint.Two + Sin(a + Pi);
            return a > VFixedPoint.Zero ? Sin(a) : VFixedPoint.Zero;
        }

        public static VFixedPoint AsinSelfDefine(VFixedPoint a)
        {
            if (a >= VFixedPoint.Two) return Pi;
            if (a > VFixedPoint.One) return asin(a - VFixedPoint.Two) + Pi;
            return a > VFixedPoint.Zero ? asin(a) : VFixedPoint.Zero;
        }

        static VFixedPoint FromTable(int entry) => new(((long)entry << VFixedPoint.SHIFT_AMOUNT) / SinCosLookupTable.FACTOR);
    }
}
