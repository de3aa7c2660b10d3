namespace Ordovan.GameLogic.Service;

// Members that nothing uses.
public sealed partial class AllianceDiplomacyPanelService
{
    public sealed partial record AllianceRelationInfo
    {
        /// <summary><see cref="Relation"/> as a number.</summary>
        public int RelationType => (int)Relation;

        /// <summary>1 if the player's alliance made the offer, otherwise 0.</summary>
        public int Apply => IsOwnOffer == true ? 1 : 0;
    }
}
