namespace Ordovan.GameLogic.Service;

/// <summary>The reserves of one soldier type in a city.</summary>
/// <param name="RedifCount">The number of trained soldiers without an army. Those in training don't count.</param>
/// <param name="order">The training in progress; null for none.</param>
/// <param name="BuildType">The building type of the camp; 0 when there is none.</param>
/// <param name="BuildID">The plot of the camp.</param>
public sealed record RedifItemData(long RedifCount, BuildingRecruitData? order, int BuildType, int BuildID)
{
    /// <summary>Whether soldiers are in training.</summary>
    public bool bRedifing => order?.RecruitEndTime > 0;

    /// <summary>The number of soldiers in training.</summary>
    public long RedifNum => bRedifing ? order!.RedifNum : 0;

    /// <summary>The server time at which the training began; 0 for none.</summary>
    public long StartRedifTime => order?.RecruitStartTime ?? 0;

    /// <summary>The server time at which the training ends; 0 for none.</summary>
    public long EndRedifTime => order?.RecruitEndTime ?? 0;
    public bool HasCamp => BuildType > 0;
}
