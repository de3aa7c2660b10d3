namespace Common;

/// <summary>
/// The offices of an alliance. They have the numbers of the table "PositionConf", or higher ones if the alliance has
/// created them itself.
/// </summary>
public static class AllianceOffices
{
    /// <summary>The number that stands for members without an office.</summary>
    public const int None = 0;
    public const int Leader = 1;

    /// <summary>The number of the first office that an alliance creates itself.</summary>
    public const int FirstOwn = 100;

    /// <summary>The rank of offices that an alliance has created itself. Lower numbers are higher ranks.</summary>
    public const int RankOfOwn = 5;
}
