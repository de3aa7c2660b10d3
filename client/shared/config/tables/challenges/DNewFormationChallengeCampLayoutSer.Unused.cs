/*
 * Finds a camp by its index, which can run past the table's rows.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DNewFormationChallengeCampLayoutSer
{
    public DNewFormationChallengeCampLayoutInfo? GetByID(int id)
    {
        // An empty table must stop here, or the division below would throw.
        if (id < 0 || mArrays is not { Length: > 0 } rows)
            return null;
        var page = id / rows.Length;
        return page == 0
            ? rows[id]
            : new(id, rows[id % rows.Length].CampPos + new Vector2(page * rows[^1].CampPos.X, 0));
    }
}
