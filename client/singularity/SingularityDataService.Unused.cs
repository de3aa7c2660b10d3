namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet: the work of the armies at a singularity in detail.
public sealed partial class SingularityDataService
{
    /// <summary>The work of all armies that study a singularity.</summary>
    public sealed class SingularityArmyInfo
    {
        public int x;
        public int y;

        /// <summary>The points that all armies study in a minute.</summary>
        public int allAddValue;

        /// <summary>The total stamina that the armies have spent on their marches to the singularity.</summary>
        public int costStamina;

        /// <summary>The points that the armies have studied so far, out of <see cref="maxStudyValue"/>.</summary>
        public float curStudyValue;
        public float maxStudyValue;

        /// <summary>The total stamina that the armies at the singularity have left.</summary>
        public float allStamina;
    }

    readonly Dictionary<uint, SingularityArmyInfo> singuArmyInfoDic = [];

    public SingularityArmyInfo? GetSingularityArmyInfo(int x, int y) =>
        singuArmyInfoDic.GetValueOrDefault(PackedTile.Pack(x, y));

    public void SetSingularityArmyInfo(int x, int y, SingularityArmyInfo info) =>
        singuArmyInfoDic[PackedTile.Pack(x, y)] = info;

    public static void SendQuerySingularityArmy(int x, int y) =>
        Helper.Net.Send(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, new MapPoint { X = x, Y = y });

    /// <summary>Follows the work of the armies. Call this when the service starts.</summary>
    void FollowArmies() =>
        Receive<SingularityStudy>(SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, study =>
            SetSingularityArmyInfo(
                study.X,
                study.Y,
                new()
                {
                    x = study.X,
                    y = study.Y,
                    allAddValue = study.PointsPerMinute,
                    curStudyValue = study.Points,
                    maxStudyValue = study.AllPoints,
                    costStamina = study.StaminaUsed,
                    allStamina = study.StaminaLeft,
                }
            )
        );
}
