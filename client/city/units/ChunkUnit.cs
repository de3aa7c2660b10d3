namespace Ordovan.Logic.InnerCity;

/// <summary>A plot of land. It can be clicked while there is no building on it.</summary>
public sealed class ChunkUnit : BaseBuildUint
{
    int mChunkID;

    /// <summary>Whether there is a building on the plot, not whether its region is free.</summary>
    bool bUnLock;

    public int GetChunkID() => mChunkID;

    public override BuildUintType GetBuildUintType() => BuildUintType.Chunk;

    /// <summary>The plot, and whether a building stands on it.</summary>
    public sealed record Arguments(InnerCityChunkInfo Plot, bool HasBuilding);

    /// <summary>Places the plot. Argument: its <see cref="Arguments"/>.</summary>
    public override bool Init(Rect rect, VarStore? args)
    {
        mBuildRect = rect;
        if (args?.Get<Arguments>() is { Plot: var plot, HasBuilding: var hasBuilding })
        {
            SetPosition(plot.Position);
            strModelPath = CityModels.PathOf(plot.ModelPath);
            mChunkID = plot.ChunkID;
            bUnLock = hasBuilding;
        }
        bInit = true;
        return true;
    }

    public override void SetModel()
    {
        if (CityModels.Take(strModelPath) is { } model)
            OnLoadComplete(model);
        else
            OnModelLoad();
    }

    protected override void OnModelLoad()
    {
        SetLayer();
        SetSpriteSortLayer("Low");
        // Make the whole ground of the plot clickable, not just the few tools that lie on it.
        if (mCollider is not null)
            mCollider.Mesh = CreateGround(new Vector2(mBuildRect.Width, mBuildRect.Height) / 2);
        SetUnLock(bUnLock);
    }

    static Mesh CreateGround(Vector2 halfSize) =>
        new()
        {
            Points =
            [
                new(-halfSize, 0),
                new(halfSize.X, -halfSize.Y, 0),
                new(halfSize, 0),
                new(-halfSize.X, halfSize.Y, 0),
            ],
            Triangles = [0, 1, 2, 0, 2, 3],
        };

    /// <summary>Hides the plot while there is a building on it, and shows it again afterwards.</summary>
    public void SetUnLock(bool hasBuilding)
    {
        bUnLock = hasBuilding;
        SetCollider(!hasBuilding);
        mModel?.SetActive(!hasBuilding);
    }

    public override void OnRemove()
    {
        if (mModel is { Alive: true })
            CityModels.Return(strModelPath, mModel);
        mModel = null;
    }

    // ---------- not in use

    /// <summary>Returns whether there is a building on the plot.</summary>
    public bool GetbUnLock() => bUnLock;
}
