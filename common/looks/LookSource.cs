namespace Common;

/// <summary>How players get a look. It is the column "ObtainMode" of the table StyleConf.</summary>
public enum LookSource
{
    Shop = 0,

    /// <summary>All players have the look from the start.</summary>
    Free = 1,

    /// <summary>The look isn't sold, and only its owners see it in their list.</summary>
    Other = 2,
}
