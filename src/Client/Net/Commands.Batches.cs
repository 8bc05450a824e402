using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto;
using Records;

namespace Client.Net;

/// <summary>Actions that the player repeats within one swipe, such as sowing fields, are collected and sent as one request.</summary>
public sealed partial class AppNetwork
{
    /// <summary>By the type of the request. The start time is that of the first action.</summary>
    readonly Dictionary<Type, (long StartTime, IRecord Batch)> batches = [];

    public void AddToBuildRoad(int x, int y, int type) => AddToBatch(new BuildRoadRequestDto().setPosX(x).setPosY(y).setTypeId(type));
    public void BuildRoad() => SendBatch<BuildRoadRequestDto>();

    public void AddToRemoveRoad(int instanceId) => AddToBatch(new RemoveRoadRequestDto().setInstanceId(instanceId));
    public void RemoveRoad() => SendBatch<RemoveRoadRequestDto>();

    public void AddToBuildWall(int x, int y, int type) => AddToBatch(new BuildWallRequestDto().setPosX(x).setPosY(y).setTypeId(type));
    public void BuildWall() => SendBatch<BuildWallRequestDto>();

    public void AddToRemoveWall(int instanceId) => AddToBatch(new RemoveWallRequestDto().setInstanceId(instanceId));
    public void RemoveWall() => SendBatch<RemoveWallRequestDto>();

    public void AddToSowCrop(int instanceId, string cropId) =>
        AddToBatch(new SowFieldRequestDto().setCropId(cropId).setInstanceId(instanceId));
    public void SendSowCrop() => SendBatch<SowFieldRequestDto>();

    public void AddToHarvestField(int instanceId) => AddToBatch(new HarvestFieldRequestDto().setInstanceId(instanceId));
    public void HarvestField() => SendBatch<HarvestFieldRequestDto>();

    public void AddToFeedFarmAnimal(int animalId) => AddToBatch(new FeedFarmAnimalsRequestDto().setAnimalId(animalId));
    public void FeedFarmAnimal() => SendBatch<FeedFarmAnimalsRequestDto>();

    /// <summary>The products of a farm animal were collected.</summary>
    public void AddToFinishedFeedFarmAnimal(int animalId) => AddToBatch(new FinishFeedFarmAnimalsRequestDto().setAnimalId(animalId));
    public void FinishedFeedFarmAnimal() => SendBatch<FinishFeedFarmAnimalsRequestDto>();

    /// <summary>Adds an action to the batch of its type. Nothing is collected in local play.</summary>
    void AddToBatch<T>(T command) where T : class, IRecord
    {
        if (!isSession) return;
        if (!batches.TryGetValue(typeof(T), out var entry)) batches[typeof(T)] = entry = (sessionTimestamp, new BatchedDto<T>());
        ((BatchedDto<T>)entry.Batch).commands.Add(new(command, sessionTimestamp - entry.StartTime));
    }

    /// <summary>Sends the actions collected since the last call, if there are any.</summary>
    void SendBatch<T>() where T : class, IRecord
    {
        if (!batches.Remove(typeof(T), out var entry)) return;
        var batch = (BatchedDto<T>)entry.Batch;
        batch.final_offset = sessionTimestamp - entry.StartTime;
        Send(batch);
    }
}
