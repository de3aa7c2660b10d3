namespace Server.Wire;

/// <summary>
/// The bytes in front of the values of custom messages, which name the type of the value. They are the same as in the
/// client's VarType.
/// </summary>
enum ValueTag
{
    Int = 2,
    Long = 3,
    Float = 4,
    Double = 5,
    Text = 6,
    Wide = 7,
    Id = 8,
}
