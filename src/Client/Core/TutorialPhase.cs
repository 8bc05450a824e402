namespace Client.Core;

/// <summary>The phases of the first-run tutorial, in their order. Saves contain their names.</summary>
public enum TutorialPhase { Age, FirstHome, Sow, Harvest, Flight, Lion, Bread, Order, Workshop, Tasks, OwnZoo }
