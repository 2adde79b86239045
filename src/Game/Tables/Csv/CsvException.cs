using System;

namespace Ostra.CSV;

/// <summary>A typed CSV text, or the use of one of its values, is wrong.</summary>
public class CsvException : Exception
{
    public CsvException() { }
    public CsvException(string message) : base(message) { }
}
