using Server;
using Server.World;

namespace Drive;

/// <summary>The buildings of a city that has grown, for tests and tools that can't wait for constructions.</summary>
public static class GrownCity
{
    /// <summary>
    /// Gives the buildings on these plots a level. An empty plot gets the first of its possible buildings.
    /// </summary>
    public static void Build(City city, int level, IEnumerable<InnerCityChunkConfig> plots)
    {
        foreach (var plot in plots)
        {
            var building = city.Buildings.Find(other => other.ChunkId == plot.ChunkID);
            building ??= city.Buildings.Add(
                new()
                {
                    ChunkId = plot.ChunkID,
                    AreaId = plot.AreaID,
                    BuildingType = plot.BuildTypeList.First(),
                }
            );
            building.Level = level;
        }
    }
}
