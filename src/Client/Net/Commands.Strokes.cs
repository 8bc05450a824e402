/*
 * Gathers repeated commands, such as one per road tile, into one batch per command type. Each
 * AddTo method builds a command and passes it to Add; the method paired with it calls SendAll,
 * which sends the batch and forgets it. The pairs share one dictionary, so batches of different
 * types can grow side by side.
 */
using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto;
using Records;

namespace Client.Net;

/// <summary>What one stroke of the finger does many times goes to the server together.</summary>
public sealed partial class AppNetwork
{
    /// <summary>
    /// The key is the command type T, and Batch must be a BatchedDto of that T, since both casts
    /// rely on it.
    /// </summary>
    readonly Dictionary<Type, (long Start, IRecord Batch)> strokes = [];

    public void AddToBuildRoad(int x, int y, int type) => Add(new BuildRoadRequestDto().setPosX(x).setPosY(y).setTypeId(type));
    public void BuildRoad() => SendAll<BuildRoadRequestDto>();

    public void AddToRemoveRoad(int instanceId) => Add(new RemoveRoadRequestDto().setInstanceId(instanceId));
    public void RemoveRoad() => SendAll<RemoveRoadRequestDto>();

    public void AddToBuildWall(int x, int y, int type) => Add(new BuildWallRequestDto().setPosX(x).setPosY(y).setTypeId(type));
    public void BuildWall() => SendAll<BuildWallRequestDto>();

    public void AddToRemoveWall(int instanceId) => Add(new RemoveWallRequestDto().setInstanceId(instanceId));
    public void RemoveWall() => SendAll<RemoveWallRequestDto>();

    public void AddToSowCrop(int instanceId, string cropId) => Add(new SowFieldRequestDto().setCropId(cropId).setInstanceId(instanceId));
    public void SendSowCrop() => SendAll<SowFieldRequestDto>();

    public void AddToHarvestField(int instanceId) => Add(new HarvestFieldRequestDto().setInstanceId(instanceId));
    public void HarvestField() => SendAll<HarvestFieldRequestDto>();

    public void AddToFeedFarmAnimal(int animalId) => Add(new FeedFarmAnimalsRequestDto().setAnimalId(animalId));
    public void FeedFarmAnimal() => SendAll<FeedFarmAnimalsRequestDto>();

    public void AddToFinishedFeedFarmAnimal(int animalId) => Add(new FinishFeedFarmAnimalsRequestDto().setAnimalId(animalId));
    public void FinishedFeedFarmAnimal() => SendAll<FinishFeedFarmAnimalsRequestDto>();

    void Add<T>(T command) where T : class, IRecord
    {
        // Nothing is gathered outside a session, so SendAll then finds no batch to send.
        if (!isSession) return;
        // The first command sets Start: at 5000 it gets offset 0, and one at 5300 gets 300.
        if (!strokes.TryGetValue(typeof(T), out var stroke)) strokes[typeof(T)] = stroke = (sessionTimestamp, new BatchedDto<T>());
        ((BatchedDto<T>)stroke.Batch).commands.Add(new(command, sessionTimestamp - stroke.Start));
    }

    void SendAll<T>() where T : class, IRecord
    {
        // Removing the batch lets the next stroke begin with its own Start.
        if (!strokes.Remove(typeof(T), out var stroke)) return;
        var batch = (BatchedDto<T>)stroke.Batch;
        batch.final_offset = sessionTimestamp - stroke.Start;
        Send(batch);
    }
}
