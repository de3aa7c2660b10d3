namespace Ordovan.GameLogic.Scene.World;

// Members that only unused code calls.
public sealed partial class WorldBuildInfo
{
    /// <summary>Whether there is a war for the city.</summary>
    public enum DeclareTypeEnum
    {
        /// <summary>There is no war for the city, or none that the map shows to the player.</summary>
        None,

        /// <summary>A war for the city is taking place.</summary>
        IsDeclaring,

        /// <summary>Not in use: the declaration of war is being withdrawn.</summary>
        IsCancellingDeclaring,
    }

    /// <summary><see cref="IsAtWar"/> in another form.</summary>
    public DeclareTypeEnum DeclareType
    {
        get => IsAtWar ? DeclareTypeEnum.IsDeclaring : DeclareTypeEnum.None;
        set => IsAtWar = value == DeclareTypeEnum.IsDeclaring;
    }

    /// <summary>The same as <see cref="WarEnds"/>.</summary>
    public long lDeclareRestTime
    {
        get => WarEnds;
        set => WarEnds = value;
    }

    /// <summary>When the holder can start another truce.</summary>
    public long AvoidWarCoolTime { get; set; }

    /// <summary>When the alliance's rally at this place ends.</summary>
    public long AllianceMarshall { get; set; }

    /// <summary>When the alliance can call the next rally.</summary>
    public long AllianceMarshallCoolTime { get; set; }

    public int Durability { get; set; }

    public string? FrameID { get; set; }
    public string? PortraitID { get; set; }

    /// <summary>Always false, because nothing uses the server's value.</summary>
    public bool bSpecialSCity
    {
        get => false;
        set { }
    }

    /// <summary>The current health of the walls.</summary>
    public int BuildCurValue { get; set; }

    /// <summary>The health of undamaged walls.</summary>
    public int BuildTotalValue { get; set; }

    /// <summary>
    /// The server time at which the player took the keep or tower from robbers; 0 for all other buildings.
    /// </summary>
    public long lOccupyBeginTime { get; set; }

    /// <summary>
    /// The largest number of armies that can work on the player's building together, or 0 until the first one has
    /// helped.
    /// </summary>
    public int nMaxBuildArmyCount { get; set; }

    /// <summary>The largest number of armies that can study the singularity together.</summary>
    public int nMaxStudyArmyCount { get; set; }

    /// <summary>The progress of the singularity's study, in percent.</summary>
    public float nCurBuildPercent { get; set; }
}
