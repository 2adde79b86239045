using System;

namespace Ostra.CSV;

/// <summary>Error in a typed CSV text, or wrong use of one of its values.</summary>
public class CsvException : Exception
{
    public CsvException() { }
    public CsvException(string message) : base(message) { }
}
