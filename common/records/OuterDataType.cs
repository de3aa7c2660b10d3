namespace Common;

/// <summary>The types of properties and record columns in messages.</summary>
public static class OuterDataType
{
    public const int OUTER_TYPE_UNKNOWN = 0;

    // A byte has 8 bits, a word 16, a dword 32 and a qword 64.
    public const int OUTER_TYPE_BYTE = 1;
    public const int OUTER_TYPE_WORD = 2;
    public const int OUTER_TYPE_DWORD = 3;
    public const int OUTER_TYPE_QWORD = 4;
    public const int OUTER_TYPE_FLOAT = 5;
    public const int OUTER_TYPE_DOUBLE = 6;
    public const int OUTER_TYPE_STRING = 7;

    /// <summary>A text in UTF-16.</summary>
    public const int OUTER_TYPE_WIDESTR = 8;

    /// <summary>The id of an object.</summary>
    public const int OUTER_TYPE_OBJECT = 9;
}
