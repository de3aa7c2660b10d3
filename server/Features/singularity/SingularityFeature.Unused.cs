/*
 * Answers a map tile with a snapshot of the study there: the handler looks up the singularity, and
 * SendStudy computes the figures from the armies at its centre, changing nothing.
 */
using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

// The answer to a request that no client window sends: the details of the armies' work at a singularity.
sealed partial class SingularityFeature
{
    void RegisterUnused(Router router) =>
        router.On<MapPoint>(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, (session, place) =>
        {
            // Only the exact centre tile of a found singularity matches; any other place gets no
            // reply.
            if (At(place.X, place.Y) is { } singularity)
                SendStudy(session, singularity);
        });

    void SendStudy(Session session, Singularity singularity)
    {
        var armies = ArmiesAt(PlaceOf(singularity));
        // Stamina used is not a recorded total: it is the price of one march times the armies
        // listed now.
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY,
            new SingularityStudy
            {
                X = singularity.X,
                Y = singularity.Y,
                PointsPerMinute = (int)RateOf(armies, singularity),
                Points = singularity.Value,
                AllPoints = KindOf(singularity).TotalValue,
                StaminaUsed = armies.Count * MarchPrice.Of(PURPOSE_TYPE_STUDY_SINGULARTIY, GameTables.Setting),
                StaminaLeft = (int)armies.Sum(static army => Armies.StaminaOf(army.Player, army.Army)),
            }
        );
    }
}
