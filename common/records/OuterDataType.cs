namespace Common;

/// <summary>The types of properties and record columns in messages.</summary>
public static class OuterDataType
{
    public const int OUTER_TYPE_UNKNOWN = 0;
    public const int OUTER_TYPE_BYTE = 1;
    public const int OUTER_TYPE_WORD = 2;
    public const int OUTER_TYPE_DWORD = 3;
    public const int OUTER_TYPE_QWORD = 4;
    public const int OUTER_TYPE_FLOAT = 5;
    public const int OUTER_TYPE_DOUBLE = 6;
    public const int OUTER_TYPE_STRING = 7;
    public const int OUTER_TYPE_WIDESTR = 8;
    public const int OUTER_TYPE_OBJECT = 9;
}
