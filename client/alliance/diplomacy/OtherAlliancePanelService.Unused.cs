namespace Ordovan.GameLogic.Service;

// Members that nothing uses.
public sealed partial class OtherAlliancePanelService
{
    /// <summary>Not in use. <see cref="OtherAlliance"/> replaces this class.</summary>
    public sealed class AllianceInfo : OtherAlliance
    {
        /// <summary>The name of the alliance's capital.</summary>
        public string CapitalName = "";

        /// <summary>The id of the leader's home region, or empty.</summary>
        public string regionId = "";

        /// <summary>The sum of all members' prestige.</summary>
        public int Power;
    }
}
