using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Pools;
using Xunit;

namespace ClientTests.Resources;

public sealed class PoolTests : GameTest
{
    public PoolTests()
    {
        Helper.Create();
        Helper.Load();
    }

    static SceneObject Template()
    {
        var top = new SceneObject("Soldier");
        _ = new SceneObject("Shadow", top.Transform);
        return top;
    }

    [Fact]
    public void Renting_from_the_pool_a_thousand_times_allocates_nothing()
    {
        var pool = Helper.Pool.Create<PrefabPools>("Soldiers")!;
        pool.CreatePrefab(Template());
        var field = new SceneObject("Field").Transform;
        var lent = new SceneObject[1000];
        void Round()
        {
            for (var i = 0; i < lent.Length; i++)
                (lent[i] = pool.PopItem()!).Transform.SetParent(field, keepWorld: false);
            foreach (var soldier in lent)
                pool.PushItem(soldier);
        }
        Round();
        Round();
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        Round();
        Assert.Equal((0, 1000), (GC.GetAllocatedBytesForCurrentThread() - bytesAtStart, pool.GetSize()));
    }

    [Fact]
    public void A_pool_skips_what_was_destroyed_and_parks_nothing_twice()
    {
        var pool = Helper.Pool.Create<PrefabPools>("Soldiers")!;
        pool.CreatePrefab(Template(), 2);
        var first = pool.PopItem()!;
        var second = pool.PopItem()!;
        Assert.False(first.Active);
        pool.PushItem(first);
        pool.PushItem(first);
        pool.PushItem(second);
        Assert.Equal(2, pool.GetSize());
        EngineObject.DestroyNow(first);
        Assert.Same(second, pool.PopItem());
        Assert.NotSame(second, pool.PopItem());
        Assert.Null(Helper.Pool.Create<EffectObjectPool>("Soldiers"));
    }

    /// <summary>
    /// Objects attached to a returned object go back to their own pool, and unused copies are not kept forever.
    /// </summary>
    [Fact]
    public void Returned_copies_are_reused_and_dropped_after_a_while()
    {
        var cache = new CacheSystem();
        cache.OnSystemLoad();
        var horse = Template().Transform;
        var rider = Template().Transform;
        var lentHorse = cache.Spawn(horse)!;
        var lentRider = cache.Clone(rider)!;
        lentRider.SetParent(lentHorse);
        cache.Despawn(lentHorse);
        Assert.Equal((false, false), (cache.IsSpawned(lentHorse), cache.IsSpawned(lentRider)));
        Assert.Same(lentRider, cache.Clone(rider));
        cache.DespawnClone(lentRider);

        void After(float seconds)
        {
            Steps(1, seconds);
            cache.OnSystemUpdate();
            Steps(1);
        }
        After(40);
        Assert.Equal((true, false), (lentHorse.Alive, lentRider.Alive));
        After(60);
        Assert.Equal((false, false), (lentHorse.Alive, cache.IsPrefabUsing(horse)));
    }
}
