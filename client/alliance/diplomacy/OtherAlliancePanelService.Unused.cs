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

        // Values of OtherAlliance in other forms.

        public new int Relation
        {
            get => (int)base.Relation;
            set => base.Relation = (eGuideRelation)value;
        }

        public int Apply
        {
            get => IsRequested ? 1 : 0;
            set => IsRequested = value > 0;
        }

        public int CloseDiplomacy
        {
            get => IsClosed ? 1 : 0;
            set => IsClosed = value == 1;
        }
    }
}
