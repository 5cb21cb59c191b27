global using Color32 = Quorvane.Engine.Color32;
global using Material = Quorvane.Engine.Material;
global using Texture = Quorvane.Engine.Texture;
